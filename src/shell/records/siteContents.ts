import {
  ifUsable,
  isAnything,
  isBoolean,
  isNumber,
  isRecord,
  isText,
  shape,
  shownListOf,
  type Check,
  type Checked,
} from '../guards/shape'
import { isSiteImageUrls, type HotelEntry } from './site'

/** The contents are only read to show them. A save sends the stored ones, so any part of them may make no sense. */
const text = ifUsable(isText, '')
const flag = ifUsable(isBoolean, false)
const number = ifUsable(isNumber)
/** Labels the section in the website's menu. */
const name = text

const photo = {
  module_image_id: number,
  module_image_urls: ifUsable(isSiteImageUrls),
  module_image_overlay_opacity: ifUsable(isNumber, 0.3),
}

/** A hotel stays as it is stored, because the whole list is saved with each change. */
export const isHotel = isRecord as unknown as Check<HotelEntry>

const isLink = shape({ url: text, link_name: text, description: text })
export type GuestResourceLink = Checked<typeof isLink>

/** The content of each kind of section, by its key. */
export const siteContents = {
  COVER: shape({
    name,
    message: text,
    ...photo,
    using_converted_image: number,
    use_slideshow: flag,
    /** The slides in their order. Both lists have the same order, and either can have gaps. */
    slideshow_urls: shownListOf(ifUsable(isSiteImageUrls)),
    slideshow_ids: shownListOf(number),
  }),
  GREETING: shape({ name, greeting_message: text }),
  WEDDING_DATE: shape({
    name,
    date: text,
    has_change_of_plans: flag,
    title: text,
    note_to_guests: text,
    original_date: text,
  }),
  WEDDING_LOCATION: shape({ name }),
  RECEPTION_LOCATION: shape({ name }),
  TRAVEL_AND_ACCOMMODATION: shape({ name, schema: shownListOf(isHotel) }),
  GUEST_RESOURCES: shape({ name, title: text, body: text, link: shownListOf(isLink) }),
  CONTACT_US: shape({ name, username: text, use_email: flag, use_phone: flag, phone: text }),
  HONEYMOON: shape({ name, destination: text, honeymoon_description: text, ...photo }),
  UPDATES: shape({ name, title: text }),
  GUEST_BOOK: shape({ name }),
  REGISTRY_ITEMS: shape({ name, title: text, description: text }),
  DONATIONS: shape({
    name,
    title: text,
    description: text,
    /** Three suggested amounts; a missing one is null or an empty string. */
    amounts: isAnything as Check<(number | string | null)[] | undefined>,
  }),
}
export type SiteContents = { [Key in keyof typeof siteContents]: Checked<(typeof siteContents)[Key]> }
