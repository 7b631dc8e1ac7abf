import type { Component } from 'vue'
import IconHotel from '~icons/lucide/bed-double'
import IconMap from '~icons/lucide/map'
import IconPlane from '~icons/lucide/plane'
import IconShip from '~icons/lucide/ship'

/** By the names that the service gives; a kind of deal without an icon here shows its name alone. */
export const dealIcons: Partial<Record<string, Component>> = {
  hotel: IconHotel,
  map: IconMap,
  plane: IconPlane,
  ship: IconShip,
}
