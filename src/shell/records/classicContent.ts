import { defineRecord, text, textOrNull, type RecordOf } from '../guards/defineRecord'
import {
  ifUsable,
  isAnything,
  isCode,
  isId,
  isSwitch,
  isText,
  listOf,
  lookupOf,
  optional,
  orElse,
  shape,
  shownListOf,
  slotsOf,
  where,
  type Checked,
  type CheckedFields,
} from '../guards/shape'

/** A promoted store or hotel. */
const isPromotedLink = shape({
  name: isText,
  link: isCode,
  classname: isText,
  /** A tracking pixel of the partner. */
  trackimg: optional(isText),
})
export type PromotedLink = Checked<typeof isPromotedLink>

/** The couple's registry at another store. */
const registryLink = defineRecord({ name: text, link: text, classname: textOrNull })
type RegistryLink = RecordOf<typeof registryLink>
export type OtherRegistry = Pick<RegistryLink, 'name' | 'link'> & Partial<RegistryLink>

/** Saving a link sends all of them, by their positions, so every entry stays in its place. */
export const areRegistryLinks = slotsOf<OtherRegistry>(registryLink.check, registryLink.empty())

const isHotelLink = shape({
  id: isId,
  name: isText,
  link: isText,
  /** The group's discount; may be empty. */
  code: isText,
})
export type HotelLink = Checked<typeof isHotelLink>

export const areHotelLinks = listOf(isHotelLink)

const isChangeOfPlans = shape({
  message: isText,
  /** The former date. */
  old_date: isText,
  /** Whether the change was reverted. */
  deleted: isSwitch,
})
export type ChangeOfPlans = Checked<typeof isChangeOfPlans>

/**
 * The places of the wedding. In a country, "--" means that it was typed; "0" and "" mean that there is none. Regions are
 * ids from the country's list, or typed names.
 */
const places = {
  ceremony_show: isSwitch,
  ceremony_name: isText,
  ccountry: isText,
  ccountryname: isText,
  ceremony_addr1: isText,
  ceremony_addr2: isText,
  ceremony_city: isText,
  cregion: isText,
  cregionname: isText,
  ceremony_zip: isText,
  reception_show: isSwitch,
  reception_name: isText,
  rcountry: isText,
  rcountryname: isText,
  reception_addr1: isText,
  reception_addr2: isText,
  reception_city: isText,
  rregion: isText,
  rregionname: isText,
  reception_zip: isText,
}
export type WeddingPlaces = CheckedFields<typeof places>

/** The texts of the couple's page. */
export const contentUserData = {
  ...places,
  txt_greeting: isText,
  txt_wedding_additional_info: isText,
  additional_info_name1: isText,
  additional_info_link1: isText,
  additional_info_name2: isText,
  additional_info_link2: isText,
  additional_info_name3: isText,
  additional_info_link3: isText,
  contact_name: isText,
  contact_phone: isText,
  contact_email: isText,
  /** Month, day and year, joined by "/", until the couple has saved another one. */
  wedding_date: isText,
  wedding_date_str: isText,
  change_of_plans: ifUsable(isChangeOfPlans),
  /** Three at most. */
  registryLinks: orElse(areRegistryLinks, []),
  /** Nine at most. */
  hotelLinks: ifUsable(areHotelLinks, []),
  promotedPartners: shownListOf(isPromotedLink),
  promotedHotels: shownListOf(isPromotedLink),
  /** Flags in any form. */
  registry_settings: ifUsable(lookupOf(isAnything), {}),
}
export type ContentUserData = CheckedFields<typeof contentUserData>

const isCountry = shape({
  name: isText,
  regions: shownListOf(where(shape({ id: isCode, name: isText }), ({ name }) => name !== '')),
})

/** By their codes, in the order in which they are offered. */
export const areSupportedCountries = ifUsable(lookupOf(isCountry), {})
export type SupportedCountries = Checked<typeof areSupportedCountries>
