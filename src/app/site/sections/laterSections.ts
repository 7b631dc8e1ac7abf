import type { Component } from 'vue'
import ContactUsModule from './contact/ContactUsModule.vue'
import DonationsModule from './donations/DonationsModule.vue'
import GuestBookModule from './guestBook/GuestBookModule.vue'
import HoneymoonModule from './honeymoon/HoneymoonModule.vue'
import TravelAndAccommodationModule from './hotels/TravelAndAccommodationModule.vue'
import GuestResourcesModule from './information/GuestResourcesModule.vue'
import RegistryItemsModule from './registry/RegistryItemsModule.vue'
import UpdatesModule from './updates/UpdatesModule.vue'

/** The sections that are usually far down the page. `LaterSection` loads them together. */
export const laterSections: Record<string, Component> = {
  RegistryItemsModule,
  DonationsModule,
  HoneymoonModule,
  TravelAndAccommodationModule,
  GuestResourcesModule,
  ContactUsModule,
  UpdatesModule,
  GuestBookModule,
}
