import type { Trace } from '@/shell/changes/confirmed'
import { additionsTo } from '@/shell/changes/traces'
import {
  contactFields,
  CONTACTS_PATH,
  deletionFields,
  type ContactToSave,
} from '@/shell/contacts/contactBook'
import { isSurelyRefused, RefusedError } from '@/shell/failures'
import { readAs, isRecord, isText } from '@/shell/guards/shape'
import { isContactBook, type ClassicContacts } from '@/shell/records/classicSharing'
import { areContacts, areGroups, type ContactRow } from '@/shell/records/contacts'
import { App } from '../../shell/app'
import { sendForm } from '../../shell/requests/changes'
import {
  contactRows,
  doesContactExist,
  isGroup,
  loadContacts,
  WEDDING_GUEST,
  WEDDING_PARTY,
} from '../../shell/sharing/contactBook'
import { getString } from '../../shell/texts'

/** A contact from the external address book. */
export interface OutsideContact {
  name: string
  email: string
}

export const contactById = (id: number | string): ContactRow | undefined =>
  contactRows().find((row) => String(row[3]) === String(id))

const inBook = (isMade: () => boolean): Trace => ({ reload: loadContacts, isMade })

const additions = additionsTo(loadContacts, () =>
  App.userData.contacts ? contactRows().map(([, , email, id]) => ({ id, email })) : undefined,
)

function patchBook(book: Partial<ClassicContacts>): void {
  const known = App.userData.contacts ?? { contacts: [], contactGroups: {}, groupNames: {} }
  App.userData.contacts = { ...known, ...book }
}

/** The response of a successful change. Errors have status 200, and only those of an import have a message. */
function resultOf(reply: unknown): unknown {
  const data = isRecord(reply) && isRecord(reply.data) ? reply.data : {}
  if (data.status !== 'success') throw new RefusedError(isText(data.result) ? data.result : undefined)
  return data.result
}

function takeBook(reply: unknown): void {
  const { contacts, groups } = readAs(resultOf(reply), isRecord, 'an address book')
  patchBook({
    contacts: readAs(contacts, areContacts, 'a list of contacts'),
    contactGroups: readAs(groups, areGroups, 'the contacts’ groups'),
  })
}

export async function saveContact(contact: ContactToSave): Promise<void> {
  const { email, contactId } = contact
  const typed = [contact.fName, contact.lName, email, String(contactId), contact.address].join('\n')
  const isSaved = () =>
    contactRows().some((row) => row.map((part) => part ?? '').join('\n') === typed) &&
    isGroup(contactId, WEDDING_GUEST) === contact.weddingGuest &&
    isGroup(contactId, WEDDING_PARTY) === contact.weddingParty
  const ifLost = contact.add
    ? additions(JSON.stringify(contact), (added) => added.some((row) => row.email === email))
    : inBook(isSaved)
  try {
    await sendForm(`${CONTACTS_PATH}/ad-contact-spa`, contactFields(contact, App.userData.username), {
      read: takeBook,
      ifLost,
    })
  } catch (error) {
    if (!isSurelyRefused(error)) throw error
    // The server does not say why. The partner may have added the same e-mail address.
    await loadContacts().catch(console.error)
    const isUsed = contactRows().some((row) => row[2] === email && String(row[3]) !== String(contactId))
    throw isUsed ? new RefusedError({ message: getString('err_email_already_used') }) : error
  }
}

/** The server identifies contacts by e-mail address, which the partner may have changed. */
export async function deleteContact(id: number | string): Promise<void> {
  await loadContacts()
  const contact = contactById(id)
  if (!contact) return
  await sendForm(`${CONTACTS_PATH}/delete-contact-spa`, deletionFields(contact[2], App.userData.username), {
    read: takeBook,
    ifLost: { ...inBook(() => !contactById(id)), isRefusedIfRepeated: true },
  })
}

export async function deleteContacts(ids: string[]): Promise<void> {
  const { bridgeAppId: appId, bridgeCampaignId: campaignId, bridgeId } = App
  const fields = { appId, campaignId, bridgeId, recipientstodelete: ids.join(',') }
  await sendForm(`${CONTACTS_PATH}/delete-selected-contacts`, fields, {
    read(reply) {
      const contacts = readAs(resultOf(reply), areContacts, 'a list of contacts')
      const left = new Set(contacts.map((row) => String(row[3])))
      const groups = Object.entries(App.userData.contacts?.contactGroups ?? {})
      patchBook({ contacts, contactGroups: Object.fromEntries(groups.filter(([id]) => left.has(id))) })
    },
    ifLost: {
      ...inBook(() => !contactRows().some((row) => ids.includes(String(row[3])))),
      isRefusedIfRepeated: true,
    },
  })
}

export async function importAddresses(addresses: string[]): Promise<void> {
  await sendForm(
    `${CONTACTS_PATH}/import-contact-list`,
    { txt_emailaddresses: addresses.join(',') },
    {
      read: (reply) => patchBook({ contacts: readAs(resultOf(reply), areContacts, 'a list of contacts') }),
      ifLost: inBook(() => addresses.every(doesContactExist)),
    },
  )
}

export async function importContacts(contacts: OutsideContact[]): Promise<void> {
  await sendForm(
    '/SendInfo/importcontactsgoogle',
    { contacts },
    {
      read(reply) {
        if (isText(reply)) throw new RefusedError(reply)
        patchBook(readAs(reply, isContactBook, 'an address book'))
      },
      ifLost: inBook(() => contacts.every(({ email }) => doesContactExist(email))),
    },
  )
}
