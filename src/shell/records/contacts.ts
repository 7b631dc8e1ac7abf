import {
  either,
  isId,
  isLookup,
  isAnything,
  isText,
  isTextOrNull,
  listOf,
  lookupOf,
  rowOf,
  ifUsable,
  type Check,
} from '../guards/shape'

/** One contact of the address book: first name, last name, e-mail address, id, postal address. */
export type ContactRow = [
  firstName: string,
  lastName: string,
  email: string,
  id: string | number,
  address?: string | null,
]
export const areContacts = listOf(rowOf<ContactRow>(isText, isText, isText, isId, isTextOrNull))

/** Key 0 has the group that is displayed for the contact. Every other key is the id of a group, as is its value. */
type ContactGroupSet = Record<string, number>
export const areGroups = lookupOf(ifUsable(either(isLookup, listOf(isAnything)), {})) as Check<
  Record<string, ContactGroupSet>
>

export const areGroupNames = lookupOf(isText)

export interface ContactBook {
  contacts: ContactRow[]
  groups: Record<string, ContactGroupSet>
  groupNames: Record<string, string>
  /** The couple's id in the messaging service. */
  bridgeId: string | null
  userEmail: string | null
}
