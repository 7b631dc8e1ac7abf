import { defineRecord, flag, numberOrNull, textOrNull, type RecordOf } from '../guards/defineRecord'
import {
  ifUsable,
  isBoolean,
  isNumber,
  isNumberOrNull,
  isText,
  orElse,
  partlyChecked,
  shape,
  type Checked,
} from '../guards/shape'
import type { SiteContents } from './siteContents'

export type { GuestResourceLink } from './siteContents'

/** The couple's wedding website. */
export const siteRecord = defineRecord({
  id: numberOrNull,
  /** "WEDDING", "OTHER" or, for an anniversary, what its gifts are for, in any letter case. */
  registry_type: textOrNull,
  life_event: textOrNull,
  event_date: textOrNull,
  /** Years that an anniversary celebrates. */
  milestone: numberOrNull,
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

type Stored<Content> = {
  [Field in keyof Content]?: Content[Field] extends unknown[] ? Content[Field] : Content[Field] | null
}

/** The content of each kind of section, as the server stores it. To show it, use `contentOf`. */
export type SiteModuleContents = { [Key in keyof SiteContents]: Stored<SiteContents[Key]> }
export type CoverModuleData = SiteModuleContents['COVER']
export type WeddingDateModuleData = SiteModuleContents['WEDDING_DATE']
export type HoneymoonModuleData = SiteModuleContents['HONEYMOON']

export type SiteModuleKey = keyof SiteModuleContents

/** One section of the wedding website. Couples edit the drafts; guests see what is published. */
export interface SiteModule<Key extends SiteModuleKey = SiteModuleKey> {
  id: number
  site_id: number | null
  module_key: Key
  name: string
  component_name: string
  display_order: number
  hidden: boolean | null
  draft_hidden: boolean
  /** Marks the section in the website's menu. */
  isActive?: boolean
  module_data: SiteModuleContents[Key] | null
  draft_module_data: SiteModuleContents[Key] | null
  created_at: string
  updated_at: string
}

/** The contents are not read: a save sends them back as a whole. */
export const isSiteModule = partlyChecked<SiteModule>({
  id: isNumber,
  site_id: isNumberOrNull,
  module_key: isText as never,
  name: isText,
  component_name: isText,
  /** A section without a place comes last. */
  display_order: orElse(isNumber, Number.MAX_SAFE_INTEGER),
  hidden: ifUsable(isBoolean),
  draft_hidden: isBoolean,
})
