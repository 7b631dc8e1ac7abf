import type { Component } from 'vue'
import IconHotel from '~icons/lucide/bed-double'
import IconMap from '~icons/lucide/map'
import IconPlane from '~icons/lucide/plane'
import IconShip from '~icons/lucide/ship'

/** By the server's name for the kind of deal. Others are shown without an icon. */
export const dealIcons: Partial<Record<string, Component>> = {
  hotel: IconHotel,
  map: IconMap,
  plane: IconPlane,
  ship: IconShip,
}
