/*
 * Keeps the contacts, their groups and the groups' names, and sends changes to them. Each change
 * posts its fields, rejects any status but success, and replaces the lists with those from the
 * reply. If the response is lost, the book is reloaded and a check specific to the change tells
 * whether it was made. Adding and deleting one contact also go through `attempts`, so that a
 * repeated try keeps its first timestamp.
 */
import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { openAttempts } from '@/shell/changes/openAttempts'
import { RefusedError } from '@/shell/failures'
import {
  contactFields,
  CONTACTS_PATH,
  deletionFields,
  secondsNow,
  type ContactToSave,
} from '@/shell/contacts/contactBook'
import { readAs, isRecord } from '@/shell/guards/shape'
import { areContacts, areGroupNames, areGroups, type ContactBook } from '@/shell/records/contacts'
import { sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'

/** The address book, in the same format as on the classic contact screens. */
export const useContactsStore = defineStore('contacts', () => {
  // Only the top-level fields are reactive, so replace a list as a whole; a push into `contacts`
  // would not update the screen.
  const state = shallowReactive<ContactBook>({
    contacts: [],
    groups: {},
    groupNames: {},
    bridgeId: null,
    userEmail: null,
  })
  // The check comes before the assignment, so a malformed list throws and the previous one stays.
  const updateContacts = (contacts: unknown) =>
    void (state.contacts = readAs(contacts, areContacts, 'a list of contacts'))
  const updateGroups = (groups: unknown) =>
    void (state.groups = readAs(groups, areGroups, 'the contacts’ groups'))

  const resource = useResource('contacts', state, {
    store(reply) {
      const data = readAs(reply.data, isRecord, 'a reply with contacts')
      // Parts missing from the reply keep their old value. An empty array is truthy, so a book
      // without contacts is stored as well.
      if (data.contacts) updateContacts(data.contacts)
      if (data.groups) updateGroups(data.groups)
      if (data.groupNames) state.groupNames = readAs(data.groupNames, areGroupNames, 'the groups’ names')
      if (data.bridgeId) state.bridgeId = String(data.bridgeId)
      if (data.userEmail) state.userEmail = String(data.userEmail)
      return Boolean(data.contacts)
    },
  })

  const hasAddress = (address: string) =>
    state.contacts.some(([, , email]) => email.toLowerCase() === address.trim().toLowerCase())

  async function change(
    path: string,
    body: object,
    take: (result: unknown) => void,
    isMade: () => boolean,
  ): Promise<void> {
    const reply = await sendForData(`${CONTACTS_PATH}/${path}`, body, {
      ifLost: { reload: resource.load, isMade },
    })
    if (!reply) return
    // Must come before `take`, since a refusal can arrive as a normal response with no usable
    // result.
    if (reply.status !== 'success') throw new RefusedError(reply)
    take(reply.result)
  }

  /** The server carries out changes with the same content and timestamp only once. */
  const attempts = openAttempts(secondsNow)

  // The timestamp is 0 in the content that identifies the attempt, because the current time would
  // make every retry look like a new change. The request itself gets the time of the first try. In
  // both objects the timestamp follows the spread, so that it wins over one in `content`.
  const changeOnce = (path: string, content: object, isMade: () => boolean): Promise<void> =>
    attempts.run({ path, content: { ...content, prevent_repost_timestamp: 0 } }, (firstTry) =>
      change(path, { ...content, prevent_repost_timestamp: firstTry }, takeBook, isMade),
    )

  // The contacts are required here, while missing groups leave the current ones in place.
  function takeBook(result: unknown): void {
    const { contacts, groups } = readAs(result, isRecord, 'an address book')
    updateContacts(contacts)
    if (groups) updateGroups(groups)
  }

  return {
    ...toRefs(state),
    ...resource,
    // Compares as strings, because ids come as numbers from the server and often as text from
    // elsewhere.
    getContactById: (id: string | number) =>
      state.contacts.find((row) => String(row[3]) === String(id)) ?? null,
    /** The first key has the displayed group, which is not a membership. */
    getDisplayGroupIdsArrayForContact: (id: string | number) => Object.keys(state.groups[id] ?? {}).slice(1),

    // `ids` are joined by commas without spaces, such as '12,15'. The deletion counts as made when
    // none of them is left.
    deleteSelectedContacts: (ids: string) =>
      change(
        'delete-selected-contacts',
        { bridgeId: state.bridgeId, recipientstodelete: ids },
        updateContacts,
        () => !state.contacts.some((row) => ids.split(',').includes(String(row[3]))),
      ),
    importCommaContactList: (addresses: string) =>
      change('import-contact-list', { txt_emailaddresses: addresses }, updateContacts, () =>
        addresses.split(/[\s,;]+/).every((address) => !address.includes('@') || hasAddress(address)),
      ),
    deleteContactSpa: (address: string) =>
      changeOnce('delete-contact-spa', deletionFields(address, state.userEmail), () => !hasAddress(address)),
    // Names and address must match exactly, including case, for the contact to count as saved.
    addContactsSpa: (contact: ContactToSave) =>
      changeOnce('ad-contact-spa', contactFields(contact, state.userEmail), () =>
        state.contacts.some(
          ([first, last, email]) =>
            first === contact.fName && last === contact.lName && email === contact.email,
        ),
      ),
  }
})
