/** One contact of the address book: first name, last name, e-mail address, id, postal address. */
export type ContactRow = [
  firstName: string,
  lastName: string,
  email: string,
  id: string | number,
  address?: string | null,
]

/** Key 0 holds the group that the contact is shown with; every other key is a group's id, as is its value. */
type ContactGroupSet = Record<string, number>

export interface ContactBook {
  contacts: ContactRow[]
  groups: Record<string, ContactGroupSet>
  groupNames: Record<string, string>
  /** The couple's id in the messaging service. */
  bridgeId: string | null
  userEmail: string | null
}
