import type { Component } from 'vue'
import CoverModule from './cover/CoverModule.vue'
import WeddingDateModule from './date/WeddingDateModule.vue'
import GreetingModule from './greeting/GreetingModule.vue'
import LaterSection from './LaterSection.vue'
import ReceptionLocationModule from './places/ReceptionLocationModule.vue'
import WeddingLocationModule from './places/WeddingLocationModule.vue'

/**
 * The component of each section, by its `component_name`. Each gets its record as `module`. `SitePage` leaves out
 * sections with another name.
 */
export const sectionComponents: Record<string, Component> = {
  CoverModule,
  GreetingModule,
  WeddingDateModule,
  WeddingLocationModule,
  ReceptionLocationModule,
  RegistryItemsModule: LaterSection,
  DonationsModule: LaterSection,
  HoneymoonModule: LaterSection,
  TravelAndAccommodationModule: LaterSection,
  GuestResourcesModule: LaterSection,
  ContactUsModule: LaterSection,
  UpdatesModule: LaterSection,
  GuestBookModule: LaterSection,
}
