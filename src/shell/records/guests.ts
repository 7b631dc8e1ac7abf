import type { Day } from '../days'

export interface RsvpGuest {
  id: number
  guest_group_id: number
  title: string | null
  /** Both names are empty for a guest whose name the couple does not know. */
  fname: string | null
  lname: string | null
  email: string | null
  phone: string | null
  address1: string | null
  address2: string | null
  city: string | null
  state: string | null
  zip_code: string | null
  country_code: string | null
  is_wedding_guest: unknown
  is_wedding_party: unknown
  /** The guest shares the main contact's address. */
  address_from_main: unknown
}

/** A party that is invited together; its first guest is the main contact. */
export interface RsvpGuestGroup {
  id: number
  guests: RsvpGuest[]
}

export interface RsvpQuestion {
  id: number
  question: string
  question_type: 'MULTIPLE_CHOICE' | 'FREE_ANSWER'
  options?: string[] | null
  required?: unknown
  /** The question cannot be deleted. */
  locked?: unknown
}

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
export interface RsvpMessage {
  id: number
  subject: string
  /** "Sent to 12 guests on May 3, 2027", shown as it is. */
  sent_text: string
  email_content: string
  /** The `send_key` of its request. */
  send_key?: string | null
}

export interface CountryRegion {
  id: unknown
  /** A negative number marks an entry that cannot be selected. */
  regionid: string | number
  regionname: string
  abbr: string
}

export interface CountryEntry {
  id: unknown
  /** The two-letter code that is stored in addresses. */
  countryid: string
  countryname: string
  regions: CountryRegion[]
}
