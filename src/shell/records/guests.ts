import {
  isAnything,
  isBoolean,
  isCode,
  isNumber,
  isId,
  isSwitch,
  isText,
  isTextOrNull,
  listOf,
  nullable,
  optional,
  shape,
  shownListOf,
  ifUsable,
  where,
  type Check,
  type Checked,
} from '../guards/shape'

import type { Day } from '../days'

export const isGuest = shape({
  id: isNumber,
  /** The guest list sets it if it is missing. */
  guest_group_id: ifUsable(isNumber, 0),
  title: isTextOrNull,
  /** Both names are empty for a guest whose name the couple does not know. */
  fname: isTextOrNull,
  lname: isTextOrNull,
  email: isTextOrNull,
  phone: isTextOrNull,
  address1: isTextOrNull,
  address2: isTextOrNull,
  city: isTextOrNull,
  state: isTextOrNull,
  zip_code: isTextOrNull,
  country_code: isTextOrNull,
  is_wedding_guest: isBoolean,
  is_wedding_party: isBoolean,
  /** The guest shares the main contact's address. */
  address_from_main: isBoolean,
})
export type RsvpGuest = Checked<typeof isGuest>

/** A party that is invited together; its first guest is the main contact. */
export const isGuestGroup = shape({
  id: isNumber,
  guests: listOf(isGuest),
})
export type RsvpGuestGroup = Checked<typeof isGuestGroup>

export const isQuestion = shape({
  id: isNumber,
  question: isText,
  /** A kind that this version of the app does not know is shown without its answers. */
  question_type: isText as Check<'MULTIPLE_CHOICE' | 'FREE_ANSWER'>,
  options: optional(nullable(listOf(isText))),
  required: optional(isSwitch),
  /** The question cannot be deleted. */
  locked: optional(isSwitch),
})
export type RsvpQuestion = Checked<typeof isQuestion>

export interface RsvpSettings {
  rsvp_form_enabled: boolean
  deadline_date: Day | null
  show_link_on_site: boolean
  rsvp_password: string | null
  show_suggestions: boolean
  show_help: boolean
}

/** The answers by question id, then by guest id. */
export type RsvpAnswerMap = Record<string, Record<string, string | null>>

/** Whether a party has answered, by "gr_" and the party's id. */
export type GroupResponses = Record<string, unknown>

/** A guest e-mail that was sent. */
export const isMessage = shape({
  id: isNumber,
  subject: isText,
  /** "Sent to 12 guests on May 3, 2027", shown as it is. */
  sent_text: isText,
  email_content: isText,
  /** The `send_key` of its request. */
  send_key: optional(isTextOrNull),
})
export type RsvpMessage = Checked<typeof isMessage>

export const isRegion = shape({
  id: isAnything,
  /** A negative number marks an entry that cannot be selected. */
  regionid: nullable(isId),
  regionname: isText,
  /** Sent in place of the name, if there is one. */
  abbr: ifUsable(where(isCode, (abbr) => abbr !== '')),
})
export type CountryRegion = Checked<typeof isRegion>

export const isCountry = shape({
  id: isAnything,
  /** The two-letter code that is stored in addresses. */
  countryid: isCode,
  countryname: isText,
  regions: shownListOf(where(isRegion, ({ regionname }) => regionname !== '')),
})
export type CountryEntry = Checked<typeof isCountry>
