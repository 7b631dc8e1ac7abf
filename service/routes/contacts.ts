import type { Context } from 'hono'
import type { ContactBook } from '@/shell/records/contacts'
import type { ServiceApp, ServiceEnv } from '../app'
import { isEmailAddress } from '../records/account'
import { addContact, groupsOf, nextId, setGroups, WEDDING_GUEST, WEDDING_PARTY } from '../records/contactBook'
import { fieldsOf, ownRecord } from './answers'

const PATH = '/users/bridge-contacts'

const idOf = (row: ContactBook['contacts'][number]) => String(row[3])

/** Returns whether the contact was saved. Each e-mail address can only exist once. */
function saveContact(book: ContactBook, fields: Record<string, unknown>): boolean {
  const text = (name: string) => String(fields[`bridge_add_contact_${name}`] ?? '')
  const isNew = Number(fields.addthecontactnow) === 1
  const email = text('eMail').trim()
  const id = isNew ? nextId(book) : book.contacts.find((row) => idOf(row) === text('contactId'))?.[3]
  const isTaken = book.contacts.some((row) => row[2] === email && row[3] !== id)
  if (id === undefined || isTaken || !isEmailAddress(email)) return false

  const row: ContactBook['contacts'][number] = [text('fName'), text('lName'), email, id, text('address')]
  if (isNew) book.contacts.push(row)
  else book.contacts = book.contacts.map((known) => (known[3] === id ? row : known))
  setGroups(book, id, [
    ...groupsOf(book, id).filter((group) => ![WEDDING_GUEST, WEDDING_PARTY].includes(group)),
    ...(Number(text('wedguest')) ? [WEDDING_GUEST] : []),
    ...(Number(text('wedparty')) ? [WEDDING_PARTY] : []),
  ])
  return true
}

function deleteContacts(book: ContactBook, isGone: (row: ContactBook['contacts'][number]) => boolean): void {
  for (const row of book.contacts.filter(isGone)) delete book.groups[idOf(row)]
  book.contacts = book.contacts.filter((row) => !isGone(row))
}

const success = (context: Context<ServiceEnv>, result: unknown) =>
  context.json({ data: { status: 'success', result } })

/** The changes of the address book, for the classic screens and the registry app. */
export function contactRoutes(app: ServiceApp): void {
  ownRecord(app, 'contacts', ({ guests }) => guests.contactBook)

  app.post(`${PATH}/ad-contact-spa`, async (context) => {
    const book = context.var.couple.guests.contactBook
    if (!saveContact(book, await fieldsOf(context))) return context.json({ data: { status: 'error' } })
    return success(context, { contacts: book.contacts, groups: book.groups })
  })

  app.post(`${PATH}/delete-contact-spa`, async (context) => {
    const book = context.var.couple.guests.contactBook
    const { bridge_add_contact_original_email: address } = await fieldsOf(context)
    deleteContacts(book, (row) => row[2] === address)
    return success(context, { contacts: book.contacts, groups: book.groups })
  })

  app.post(`${PATH}/delete-selected-contacts`, async (context) => {
    const book = context.var.couple.guests.contactBook
    const { recipientstodelete } = await fieldsOf(context)
    const ids = String(recipientstodelete).split(',')
    deleteContacts(book, (row) => ids.includes(idOf(row)))
    return success(context, book.contacts)
  })

  app.post(`${PATH}/import-contact-list`, async (context) => {
    const book = context.var.couple.guests.contactBook
    const { txt_emailaddresses } = await fieldsOf(context)
    const addresses = String(txt_emailaddresses).split(',')
    const wrong = addresses.find((address) => !isEmailAddress(address))
    if (wrong !== undefined)
      return context.json({ data: { status: 'error', result: `"${wrong}" is no e-mail address.` } })
    for (const address of addresses) addContact(book, address)
    return success(context, book.contacts)
  })
}
