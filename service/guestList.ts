import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import type { Guests } from './records/guests'

type Fields = Record<string, unknown>

const highest = (ids: number[]) => ids.reduce((most, id) => Math.max(most, id), 0)
const textOf = (value: unknown) =>
  value === undefined || value === null || value === '' ? null : String(value)

function startParty(guests: Guests, members: RsvpGuest[]): RsvpGuestGroup {
  const id = highest(guests.groups.map((group) => group.id)) + 1
  const group = { id, guests: members.map((guest) => ({ ...guest, guest_group_id: id })) }
  guests.groups.unshift(group)
  return group
}

function createGuest(guests: Guests, fields: Fields, group_id = 0): RsvpGuest {
  const id = highest(guests.groups.flatMap((group) => group.guests.map((guest) => guest.id))) + 1
  const text = (name: string) => textOf(fields[name])
  return {
    id,
    guest_group_id: group_id,
    title: text('title'),
    fname: fields.name_unknown ? null : text('fname'),
    lname: fields.name_unknown ? null : text('lname'),
    email: text('email'),
    phone: text('phone'),
    address1: text('address1'),
    address2: text('address2'),
    city: text('city'),
    state: text('state'),
    zip_code: text('zip_code'),
    country_code: text('country_code'),
    is_wedding_guest: true,
    is_wedding_party: false,
    address_from_main: false,
  }
}

/** Takes the guests out of their parties; their order is kept. */
function takeOut(guests: Guests, ids: number[]): RsvpGuest[] {
  const taken = guests.groups.flatMap((group) => group.guests.filter(({ id }) => ids.includes(id)))
  for (const group of guests.groups) group.guests = group.guests.filter(({ id }) => !ids.includes(id))
  return taken
}

const partyOf = (guests: Guests, id: unknown) => guests.groups.find((group) => group.id === Number(id))

export const hasAnswered = (guests: Guests, group: RsvpGuestGroup) =>
  group.guests.some(({ id }) => guests.answers[1]?.[id])

/** A party that has answered the RSVP form takes no further guests. */
export class AlreadyAnswered extends Error {}

function openParty(guests: Guests, id: unknown): RsvpGuestGroup {
  const group = partyOf(guests, id)
  if (!group) throw new RangeError(`No party ${String(id)}`)
  if (hasAnswered(guests, group)) throw new AlreadyAnswered()
  return group
}

export function deleteAnswers({ answers }: Guests, guestIds: number[]): void {
  for (const given of Object.values(answers)) for (const id of guestIds) delete given[id]
}

export const idsOf = (value: unknown) => (Array.isArray(value) ? value.map(Number) : [])
const membersOf = (value: unknown) => (Array.isArray(value) ? (value as Fields[]) : [])

function join(guests: Guests, group: RsvpGuestGroup, members: Fields[]): void {
  for (const member of members) group.guests.push(createGuest(guests, member, group.id))
}

/** Sorts a party's main contact to its head; the others keep their order. */
const firstIs = (main: number) => (one: RsvpGuest, other: RsvpGuest) =>
  Number(other.id === main) - Number(one.id === main)

const editable = [
  'email',
  'phone',
  'country_code',
  'city',
  'address1',
  'address2',
  'state',
  'zip_code',
] as const
const flags = ['is_wedding_guest', 'is_wedding_party', 'address_from_main'] as const

const changes = {
  'add-new'(guests: Guests, fields: Fields) {
    const group = fields.group_id ? openParty(guests, fields.group_id) : startParty(guests, [])
    join(guests, group, [fields, ...membersOf(fields.more_guests)])
  },
  'update-guest'(guests: Guests, fields: Fields) {
    const group = partyOf(guests, fields.group_id)
    const guest = group?.guests.find(({ id }) => id === Number(fields.guest_id))
    if (!group || !guest) throw new RangeError('No such guest')
    const members = membersOf(fields.more_guests)
    if (members.length) join(guests, openParty(guests, group.id), members)
    guest.title = textOf(fields.main_title)
    guest.fname = textOf(fields.main_fname)
    guest.lname = textOf(fields.main_lname)
    for (const field of editable) if (field in fields) guest[field] = textOf(fields[field])
    for (const flag of flags) if (flag in fields) guest[flag] = Boolean(fields[flag])
  },
  'delete-guests'(guests: Guests, fields: Fields) {
    const ids = idsOf(fields.guest_ids)
    takeOut(guests, ids)
    deleteAnswers(guests, ids)
  },
  'ungroup-party'(guests: Guests, fields: Fields) {
    const [, ...others] = partyOf(guests, fields.group_id)?.guests ?? []
    for (const guest of takeOut(
      guests,
      others.map(({ id }) => id),
    ))
      startParty(guests, [guest])
  },
  'guests-to-party'(guests: Guests, fields: Fields) {
    const group = openParty(guests, fields.group_id)
    const moved = takeOut(guests, idsOf(fields.guests_to_add))
    group.guests.push(...moved.map((guest) => ({ ...guest, guest_group_id: group.id })))
  },
  'guests-to-new-party'(guests: Guests, fields: Fields) {
    const main = Number(fields.candidate_id)
    const members = takeOut(guests, [main, ...idsOf(fields.guests_to_add)])
    startParty(guests, members.sort(firstIs(main)))
  },
  'change-main-guest'(guests: Guests, fields: Fields) {
    partyOf(guests, fields.group_id)?.guests.sort(firstIs(Number(fields.guest_id)))
  },
}

type GuestListChange = keyof typeof changes
export const guestListChanges = Object.keys(changes) as GuestListChange[]

export function changeGuestList(guests: Guests, change: GuestListChange, fields: Fields): void {
  changes[change](guests, fields)
  guests.groups = guests.groups.filter((group) => group.guests.length > 0)
}

const columns: Record<string, string> = {
  Title: 'title',
  'First Name': 'fname',
  'Last Name': 'lname',
  'Phone Number': 'phone',
  'E-mail Address': 'email',
  Address1: 'address1',
  Address2: 'address2',
  City: 'city',
  'Country Code': 'country_code',
  State: 'state',
  'Zip Code': 'zip_code',
}

const cellsOf = (line: string) =>
  [...line.matchAll(/(?:"((?:[^"]|"")*)"|([^,]*))(?:,|$)/g)].map(([, quoted, bare = '']) =>
    (quoted?.replaceAll('""', '"') ?? bare).trim(),
  )

/** Adds a guest for each line of a sheet whose first line names the columns; false when it names none of them. */
export function importGuests(guests: Guests, sheet: string): boolean {
  const [head = '', ...lines] = sheet.replace(/^\uFEFF/, '').split(/\r?\n/)
  const fields = cellsOf(head).map((column) => columns[column])
  if (!fields.some(Boolean)) return false
  for (const line of lines) {
    const cells = cellsOf(line)
    if (!cells.some(Boolean)) continue
    const named = fields.flatMap((field, index) => (field ? [[field, cells[index]]] : []))
    changeGuestList(guests, 'add-new', Object.fromEntries(named))
  }
  return true
}
