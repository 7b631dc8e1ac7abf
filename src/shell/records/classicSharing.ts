import {
  ifUsable,
  isBoolean,
  isId,
  isNumber,
  isNumberOrNull,
  isSwitch,
  isText,
  isTextOrNull,
  lookupOf,
  optional,
  orElse,
  partlyChecked,
  shape,
  shownListOf,
  listOf,
  where,
  type Checked,
  type CheckedFields,
} from '../guards/shape'
import { areContacts, areGroupNames, areGroups } from './contacts'
import type { UpdateComment, UpdateThread } from './website'

/** An e-mail that was sent in the couple's name. */
const isSentMessage = shape({
  id: isId,
  subj: isText,
  /** The formatted time of sending. */
  ago: isText,
  /** Markup. */
  content: isText,
  /** "no_image" for none, `null` for the couple's first slideshow photo. */
  imageUrl: isTextOrNull,
  numrecp: ifUsable(isNumber),
  recipients: shownListOf(shape({ fname: isText, lname: isText, email: isText })),
})
export const areSentMessages = listOf(
  where(isSentMessage, ({ subj, content }) => subj !== '' || content !== ''),
)
export type SentMessage = Checked<typeof isSentMessage>

/** The posted updates. Each has a text, a picture, or both. */
export const areUpdates = listOf(
  partlyChecked<UpdateThread>({
    threadId: isNumber,
    message: isText,
    thumb: isTextOrNull,
    fullImage: isTextOrNull,
    friendlyTime: isText,
    comments: shownListOf(
      partlyChecked<UpdateComment>({
        threadId: isNumber,
        visible: orElse(isBoolean, true),
        profile: isText,
        fName: isText,
        lName: isText,
        friendlyTime: isText,
        message: isText,
      }),
    ),
  }),
)

/** A stamp or a frame of the social picture. */
const isMemeLayer = shape({ id: isNumber, file: isText })
export type MemeLayer = Checked<typeof isMemeLayer>

const isMeme = shape({
  stamp: shownListOf(isMemeLayer),
  frame: shownListOf(isMemeLayer),
  /** The ids of the couple's last choice. */
  intention: ifUsable(
    shape({
      photo: optional(isNumberOrNull),
      stamp: optional(isNumberOrNull),
      frame: optional(isNumberOrNull),
    }),
    {},
  ),
  /** URLs of the pictures that were created so far, by photo, stamp and frame ("12-1-3"). */
  generated: ifUsable(lookupOf(isText), {}),
})
export type MemeRecord = Checked<typeof isMeme>

/** The address book, in the format of the classic pages. */
export const isContactBook = shape({
  contacts: orElse(areContacts, []),
  contactGroups: ifUsable(areGroups, {}),
  groupNames: ifUsable(areGroupNames, {}),
})
export type ClassicContacts = Checked<typeof isContactBook>

/** The fields of the couple's record for the share section and the messages. */
export const sharingUserData = {
  /** The path of the couple's page; empty until it is published. */
  publishPath: isText,
  /** The path before the last change. */
  prewPublishPath: optional(isText),
  /** Markup that links to the page from another website, in a text area to copy it from. */
  html_code: isText,
  /** Whether the page is hidden from search engines. */
  regPrivacy: isSwitch,
  /** Whether the couple's own e-mail address is verified. */
  personal_user_confirmed: isSwitch,
  /** `null` if the couple's data does not contain them. */
  sentMessages: ifUsable(areSentMessages),
  /** `null` until they are loaded. */
  updates: ifUsable(areUpdates),
  meme: ifUsable(isMeme, { stamp: [], frame: [], intention: {}, generated: {} }),
  /** `null` until it is loaded. */
  contacts: ifUsable(isContactBook),
  /** The occasion. `data` is a JSON string. */
  activeSite: optional(
    ifUsable(shape({ life_event: isTextOrNull, registry_type: isTextOrNull, data: isText })),
  ),
  destinationRegions: shownListOf(where(shape({ code: isText, name: isText }), ({ name }) => name !== '')),
  hasShared: isSwitch,
}
export type SharingUserData = CheckedFields<typeof sharingUserData>
