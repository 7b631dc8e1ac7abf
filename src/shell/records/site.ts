import { defineRecord, flag, number, numericOrNull, textOrNull, type RecordOf } from '../guards/defineRecord'
import { isNumber, isText, shape, type Checked } from '../guards/shape'

/** The couple's wedding website. */
export const siteRecord = defineRecord({
  id: number,
  /** "WEDDING", "ANNIVERSARY" or "OTHER", in any letter case. */
  registry_type: textOrNull,
  life_event: textOrNull,
  event_date: textOrNull,
  /** Years that an anniversary celebrates. */
  milestone: numericOrNull,
  /** Guests need the page password. */
  password_protected: flag,
})
export type SiteRecord = RecordOf<typeof siteRecord>

/** The stored sizes of an uploaded picture. */
export const isSiteImageUrls = shape({
  mobile: isText,
  tablet: isText,
  desktop: isText,
  original: isText,
  thumbnail: isText,
})
export type SiteImageUrls = Checked<typeof isSiteImageUrls>

export const isSiteImage = shape({
  id: isNumber,
  urls: isSiteImageUrls,
})
export type SiteImage = Checked<typeof isSiteImage>

export interface CoverModuleData {
  message?: string | null
  module_image_id?: number | null
  module_image_urls?: SiteImageUrls | null
  module_image_overlay_opacity?: number
  using_converted_image?: number
  use_slideshow?: boolean
  /** The slides in their order. Both lists have the same order, and either can have gaps. */
  slideshow_urls?: (SiteImageUrls | null)[] | null
  slideshow_ids?: (number | null)[] | null
}

interface GreetingModuleData {
  greeting_message?: string | null
}

export interface WeddingDateModuleData {
  date?: string | null
  has_change_of_plans?: boolean
  title?: string | null
  note_to_guests?: string | null
  original_date?: string | null
}

export interface HotelEntry {
  id?: number
  hotel_name: string
  street_address_first: string
  street_address_second: string
  city: string
  state: string
  postal_code: string
  discount_code: string
  description: string
  url: string
  phone_number?: string
}

export interface TravelAndAccommodationModuleData {
  schema?: HotelEntry[]
}

export interface GuestResourceLink {
  url: string
  link_name: string
  description: string
}

interface GuestResourcesData {
  title?: string | null
  body?: string | null
  link?: GuestResourceLink[]
}

interface ContactUsModuleData {
  username?: string | null
  use_email?: boolean
  use_phone?: boolean
  phone?: string | null
}

export interface HoneymoonModuleData {
  destination?: string | null
  honeymoon_description?: string | null
  module_image_id?: number | null
  module_image_urls?: SiteImageUrls | null
  module_image_overlay_opacity?: number
}

interface UpdatesModuleData {
  title?: string | null
}

interface RegistryItemsModuleData {
  title?: string | null
  description?: string | null
}

interface DonationsModuleData {
  title?: string | null
  description?: string | null
  /** Three suggested amounts; a missing one is null or an empty string. */
  amounts?: (number | string | null)[]
}

/** The content of each kind of section. */
export interface SiteModuleContents {
  COVER: CoverModuleData
  GREETING: GreetingModuleData
  WEDDING_DATE: WeddingDateModuleData
  WEDDING_LOCATION: object
  RECEPTION_LOCATION: object
  TRAVEL_AND_ACCOMMODATION: TravelAndAccommodationModuleData
  GUEST_RESOURCES: GuestResourcesData
  CONTACT_US: ContactUsModuleData
  HONEYMOON: HoneymoonModuleData
  UPDATES: UpdatesModuleData
  GUEST_BOOK: object
  REGISTRY_ITEMS: RegistryItemsModuleData
  DONATIONS: DonationsModuleData
}

export type SiteModuleKey = keyof SiteModuleContents

/** `name` labels the section in the website's menu. */
export type SectionContent<Key extends SiteModuleKey> = SiteModuleContents[Key] & { name?: string }

/** One section of the wedding website. Couples edit the drafts; guests see what is published. */
export interface SiteModule<Key extends SiteModuleKey = SiteModuleKey> {
  id: number
  site_id: number
  module_key: Key
  name: string
  component_name: string
  display_order: number
  hidden: boolean
  draft_hidden: boolean
  /** Marks the section in the website's menu. */
  isActive?: boolean
  module_data: SectionContent<Key> | null
  draft_module_data: SectionContent<Key> | null
  created_at: string
  updated_at: string
}
