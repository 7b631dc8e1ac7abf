/** One contact of the address book: first name, last name, e-mail address, id, postal address. */
export type ContactRow = [
  firstName: string,
  lastName: string,
  email: string,
  id: string | number,
  address?: string | null,
]

/** Key 0 has the group that is displayed for the contact. Every other key is the id of a group, as is its value. */
type ContactGroupSet = Record<string, number>

export interface ContactBook {
  contacts: ContactRow[]
  groups: Record<string, ContactGroupSet>
  groupNames: Record<string, string>
  /** The couple's id in the messaging service. */
  bridgeId: string | null
  userEmail: string | null
}
