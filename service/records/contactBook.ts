import type { ContactBook } from '@/shell/records/contacts'
import type { RsvpGuestGroup } from '@/shell/records/guests'
import type { Account } from './account'
import type { Profile } from './profile'

/** The groups of the address book. The server assigns the first two, the couple the others. */
export const GIFT_GIVER = 2
export const FOLLOWER = 3
export const WEDDING_GUEST = 6
export const WEDDING_PARTY = 7

const groupNames = {
  [GIFT_GIVER]: 'Gift Giver',
  [FOLLOWER]: 'Follower',
  [WEDDING_GUEST]: 'Wedding Guest',
  [WEDDING_PARTY]: 'Wedding Party',
}
const inTurn = [GIFT_GIVER, FOLLOWER, WEDDING_GUEST, WEDDING_PARTY]

export const nextId = ({ contacts }: ContactBook) =>
  Math.max(5000, ...contacts.map((row) => Number(row[3]))) + 1

/** Key 0 has the displayed group. It is not a membership. */
export function setGroups(book: ContactBook, id: number | string, groups: number[]): void {
  if (groups[0] === undefined) delete book.groups[id]
  else book.groups[id] = { 0: groups[0], ...Object.fromEntries(groups.map((group) => [group, group])) }
}

export const groupsOf = (book: ContactBook, id: number | string): number[] =>
  Object.keys(book.groups[id] ?? {})
    .map(Number)
    .filter(Boolean)

/** Adds new contacts, and adds all of them to the group, if there is one. */
export function addContact(book: ContactBook, email: string, fullName = '', group?: number): void {
  if (!email) return
  const known = book.contacts.find((row) => row[2] === email)
  const id = known?.[3] ?? nextId(book)
  const [firstName = '', ...lastNames] = fullName.trim().split(/\s+/)
  if (!known) book.contacts.push([firstName, lastNames.join(' '), email, id, ''])
  if (group) setGroups(book, id, [...new Set([...groupsOf(book, id), group])])
}

/** Adds the first guests to the address book, as gift givers, followers, guests and wedding party. */
export function createContactBook(
  { guests, hasSamples }: Profile,
  parties: RsvpGuestGroup[],
  account: Account,
): ContactBook {
  const known = parties
    .flatMap((party) => party.guests)
    .filter(({ email }) => email)
    .slice(0, guests ? 120 : 12)
  const book: ContactBook = {
    contacts: known.map((guest) => [
      guest.fname ?? '',
      guest.lname ?? '',
      guest.email ?? '',
      guest.id,
      `${guest.address1}\n${guest.city}, ${guest.state} ${guest.zip_code}`,
    ]),
    groups: {},
    groupNames,
    bridgeId: `bridge-${account.id}`,
    userEmail: account.email,
  }
  for (const [index, { id }] of known.entries()) setGroups(book, id, [inTurn[index % inTurn.length]!])
  if (hasSamples) {
    setGroups(book, known[2]!.id, [WEDDING_GUEST, WEDDING_PARTY])
    addContact(book, 'the.florist@example.com')
  }
  return book
}
