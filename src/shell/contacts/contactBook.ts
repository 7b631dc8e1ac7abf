/**
 * Changes of the address book, in the format of the server. The registry app and the classic pages send the same
 * fields.
 */
export const CONTACTS_PATH = '/users/bridge-contacts'

export interface ContactToSave {
  fName: string
  lName: string
  email: string
  /** Empty for a new contact. */
  contactId: string | number
  address: string
  weddingGuest: 0 | 1
  weddingParty: 0 | 1
  add: 0 | 1
  edit: 0 | 1
}

export const secondsNow = () => Math.floor(Date.now() / 1000)

export const contactFields = (contact: ContactToSave, userEmail: string | null) => ({
  prevent_repost_timestamp: secondsNow(),
  bridge_add_contact_fName: contact.fName,
  bridge_add_contact_lName: contact.lName,
  bridge_add_contact_eMail: contact.email,
  bridge_add_contact_contactId: contact.contactId,
  bridge_add_contact_address: contact.address,
  bridge_add_contact_wedguest: contact.weddingGuest,
  bridge_add_contact_wedparty: contact.weddingParty,
  email: userEmail,
  addthecontactnow: contact.add,
  editthecontactnow: contact.edit,
})

export const deletionFields = (address: string, userEmail: string | null) => ({
  prevent_repost_timestamp: secondsNow(),
  bridge_add_contact_original_email: address,
  email: userEmail,
})
