/*
 * Tests the address book in two ways: with rows put straight into the state for the lookups, and
 * with the test service or fixed replies for loading and changes.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import type { ContactRow } from '@/shell/records/contacts'
import { useContactsStore } from './contacts'

it('finds contacts and their groups', () => {
  const book = useContactsStore()
  book.contacts = [['Mia', '', 'mia@example.com', 12]] satisfies ContactRow[]
  // The ids of contact 12 are '0', '2' and '3'; the first is dropped, which leaves '2' and '3'.
  book.groups = { 12: { 0: 2, 2: 2, 3: 3 } }
  expect(book.getContactById('12')?.[0]).toBe('Mia')
  expect(book.getContactById(1)).toBeNull()
  expect(book.getDisplayGroupIdsArrayForContact(12)).toEqual(['2', '3'])
  expect(book.getDisplayGroupIdsArrayForContact(13)).toEqual([])
})

it('reads contacts without a name or groups', async () => {
  // The contacts come as an object with numbered keys, not as an array. Missing names become empty
  // strings, the empty row is left out, and `null` groups become an empty object.
  signIn(() =>
    Response.json({
      data: { contacts: { 0: [null, null, 'bo@example.com', 12], 2: [] }, groups: { 12: null } },
    }),
  )
  const book = useContactsStore()
  await book.load()
  expect(book.contacts.map((row) => row.slice(0, 4))).toEqual([['', '', 'bo@example.com', 12]])
  expect(book.groups).toEqual({ 12: {} })
})

it('adds, imports and deletes contacts', async () => {
  signIn()
  const book = useContactsStore()
  await book.load()
  const before = book.contacts.length
  await book.addContactsSpa({
    fName: 'Ida',
    lName: 'Stone',
    email: 'ida@example.com',
    contactId: '',
    address: '',
    weddingGuest: 1,
    weddingParty: 0,
    add: 1,
    edit: 0,
  })
  const ida = book.contacts.at(-1)
  expect(book.getDisplayGroupIdsArrayForContact(ida?.[3] ?? '')).toEqual(['6'])
  await book.importCommaContactList('ida@example.com,bo@example.com')
  // Ida is in the book already, so the import adds only Bo: one added contact and one imported
  // make two.
  expect(book.contacts).toHaveLength(before + 2)
  await book.deleteContactSpa('bo@example.com')
  await book.deleteSelectedContacts(String(ida?.[3]))
  expect(book.contacts).toHaveLength(before)
})

// A success without a result is no valid answer either: the list of contacts is missing. In both
// cases the book stays as it was.
it.each([
  ['error', 'RefusedError'],
  ['success', 'WrongAnswerError'],
])('treats a plain "%s" as a %s', async (status, name) => {
  signIn(() => Response.json({ data: { status } }))
  const book = useContactsStore()
  await expect(book.importCommaContactList('a@b.co')).rejects.toMatchObject({ name })
  expect(book.contacts).toEqual([])
})
