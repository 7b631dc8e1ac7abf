import type { ContactBook, ContactRow } from './contacts'
import type { UpdateThread } from './website'

/** An e-mail that was sent in the couple's name. */
export interface SentMessage {
  id: number | string
  subj: string
  /** The formatted time of sending. */
  ago: string
  /** Markup. */
  content: string
  /** "no_image" for none, `null` for the couple's first slideshow photo. */
  imageUrl: string | null
  numrecp: number
  recipients: { fname: string; lname: string; email: string }[]
}

/** A stamp or a frame of the social picture. */
export interface MemeLayer {
  id: number
  file: string
}

export interface MemeRecord {
  stamp: MemeLayer[]
  frame: MemeLayer[]
  /** The ids of the couple's last choice. */
  intention: { photo?: number; stamp?: number; frame?: number }
  /** URLs of the pictures that were created so far, by photo, stamp and frame ("12-1-3"). */
  generated: Record<string, string>
}

/** The address book, in the format of the classic pages. */
export interface ClassicContacts {
  contacts: ContactRow[]
  contactGroups: ContactBook['groups']
  groupNames: ContactBook['groupNames']
}

/** The fields of the couple's record for the share section and the messages. */
export interface SharingUserData {
  /** The path of the couple's page; empty until it is published. */
  publishPath: string
  /** The path before the last change. */
  prewPublishPath?: string
  /** Markup that links to the page from another website, in a text area to copy it from. */
  html_code: string
  /** Whether the page is hidden from search engines. */
  regPrivacy: boolean | number | string
  /** Whether the couple's own e-mail address is verified: 1 or 0. */
  personal_user_confirmed: number | string
  sentMessages: SentMessage[]
  /** Posted updates; `null` until they are loaded. */
  updates: UpdateThread[] | null
  meme: MemeRecord
  /** `false` if the couple's data does not contain the address book. */
  contacts: ClassicContacts | false
  /** The occasion. `data` is a JSON string. */
  activeSite?: { life_event: string | null; registry_type: string | null; data: string }
  destinationRegions: { code: string; name: string }[]
  hasShared: boolean
}
