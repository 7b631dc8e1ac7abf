import type { Context } from 'hono'
import type { ContactBook } from '@/shell/records/contacts'
import type { ServiceApp, ServiceEnv } from '../app'
import { fieldsOf, ownRecord } from './answers'

const WEDDING_GUEST = 6
const WEDDING_PARTY = 7
const PATH = '/users/bridge-contacts'

const idOf = (row: ContactBook['contacts'][number]) => String(row[3])
const nextId = ({ contacts }: ContactBook) => Math.max(5000, ...contacts.map((row) => Number(row[3]))) + 1

function saveContact(book: ContactBook, fields: Record<string, unknown>): void {
  const text = (name: string) => String(fields[`bridge_add_contact_${name}`] ?? '')
  const isNew = Number(fields.addthecontactnow) === 1
  const id = isNew ? nextId(book) : text('contactId')
  const row: ContactBook['contacts'][number] = [
    text('fName'),
    text('lName'),
    text('eMail'),
    id,
    text('address'),
  ]
  if (isNew) book.contacts.push(row)
  else book.contacts = book.contacts.map((known) => (idOf(known) === id ? row : known))

  const kept = Object.entries(book.groups[id] ?? {}).filter(([key]) => !['0', '6', '7'].includes(key))
  const chosen = [
    ...kept.map(([, group]) => group),
    ...(Number(text('wedguest')) ? [WEDDING_GUEST] : []),
    ...(Number(text('wedparty')) ? [WEDDING_PARTY] : []),
  ]
  if (chosen[0] === undefined) delete book.groups[id]
  else book.groups[id] = { 0: chosen[0], ...Object.fromEntries(chosen.map((group) => [group, group])) }
}

/** Adds who is not in the book yet. */
export function addContact(book: ContactBook, email: string, fullName = ''): void {
  if (!email || book.contacts.some((row) => row[2] === email)) return
  const [firstName = '', ...lastNames] = fullName.trim().split(/\s+/)
  book.contacts.push([firstName, lastNames.join(' '), email, nextId(book), ''])
}

function deleteContacts(book: ContactBook, isGone: (row: ContactBook['contacts'][number]) => boolean): void {
  for (const row of book.contacts.filter(isGone)) delete book.groups[idOf(row)]
  book.contacts = book.contacts.filter((row) => !isGone(row))
}

const success = (context: Context<ServiceEnv>, result: unknown) =>
  context.json({ data: { status: 'success', result } })

/** The address book, as the classic screens and the registry app's store change it. */
export function contactRoutes(app: ServiceApp): void {
  ownRecord(app, 'contacts', ({ guests }) => guests.contactBook)

  app.post(`${PATH}/ad-contact-spa`, async (context) => {
    const book = context.var.couple.guests.contactBook
    saveContact(book, await fieldsOf(context))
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
    for (const address of String(txt_emailaddresses).split(',')) addContact(book, address.trim())
    return success(context, book.contacts)
  })
}
