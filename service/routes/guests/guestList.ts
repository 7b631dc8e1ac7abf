/*
 * Holds every change that the app can make to the couple's parties and guests. A change is looked
 * up by name, works directly on the shared Guests record, and is followed by a clean-up that drops
 * empty parties and corrects who shares an address. The first guest of a party is its main
 * contact, so the order within a party matters. Checks for answers come before guests are moved,
 * so that a refused move leaves the list as it was.
 */
import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import type { Guests } from '../../records/guests'
import { newcomers, textOf } from './knownGuests'

type Fields = Record<string, unknown>

/**
 * Does not put the party on the list, so that the caller can choose its place. The guests are
 * copied with the new party's id; the objects passed in keep the old one.
 */
function createParty(guests: Guests, members: RsvpGuest[]): RsvpGuestGroup {
  // Parties and guests draw from the same counter, so a new party and a new guest do not get the
  // same id.
  const id = ++guests.lastId
  return { id, guests: members.map((guest) => ({ ...guest, guest_group_id: id })) }
}

function startParty(guests: Guests, members: RsvpGuest[]): RsvpGuestGroup {
  const group = createParty(guests, members)
  guests.groups.unshift(group)
  return group
}

function createGuest(guests: Guests, fields: Fields, group_id: number): RsvpGuest {
  const id = ++guests.lastId
  const text = (name: string) => textOf(fields[name])
  const [fname, lname] = [text('fname'), text('lname')]
  return {
    id,
    guest_group_id: group_id,
    title: text('title'),
    fname: fields.name_unknown ? null : fname,
    lname: fields.name_unknown ? null : lname,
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

/** Removes the guests from their parties and returns them in the same order. */
function takeOut(guests: Guests, ids: number[]): RsvpGuest[] {
  // Must run before the parties are filtered, or there would be nothing left to collect. The order
  // is that of the list, not of `ids`. Emptied parties remain until changeGuestList drops them.
  const taken = guests.groups.flatMap((group) => group.guests.filter(({ id }) => ids.includes(id)))
  for (const group of guests.groups) group.guests = group.guests.filter(({ id }) => !ids.includes(id))
  return taken
}

/**
 * Ids from forms can be strings, hence Number. Anything that is not a number becomes NaN, which
 * equals no id, so the result is undefined.
 */
const partyOf = (guests: Guests, id: unknown) => guests.groups.find((group) => group.id === Number(id))

/** The answers to the first question (attendance), by guest. */
export const attendanceAnswers = ({ answers, questions }: Guests) => answers[questions[0]?.id ?? 0] ?? {}

export const hasAnswered = (guests: Guests, group: RsvpGuestGroup) =>
  group.guests.some(({ id }) => attendanceAnswers(guests)[id])

/**
 * A party that has responded to the RSVP form cannot get further guests, and its guests cannot join another party.
 */
export class AlreadyAnswered extends Error {}

function requireUnanswered(guests: Guests, ids: number[]): void {
  if (ids.some((id) => attendanceAnswers(guests)[id])) throw new AlreadyAnswered()
}

/**
 * The two errors are told apart by the route: RangeError becomes a 404 and AlreadyAnswered a 406.
 */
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

const addressFields = ['address1', 'address2', 'city', 'state', 'zip_code', 'country_code'] as const

/** Members that are added together with the main contact get the same address. */
function addMembers(guests: Guests, group: RsvpGuestGroup, members: Fields[]): void {
  // Without a street address of the main contact there is nothing to share, and the members keep
  // the address they came with.
  const address_from_main = Boolean(group.guests[0]?.address1)
  for (const member of members)
    group.guests.push({ ...createGuest(guests, member, group.id), address_from_main })
}

/** Guests who share the main contact's address follow its changes. */
function shareAddress({ guests: [main, ...members] }: RsvpGuestGroup): void {
  for (const member of members.filter((guest) => guest.address_from_main))
    for (const field of addressFields) member[field] = main?.[field] ?? null
}

/** When the main contact changes, guests keep their address as their own. */
function releaseAddresses({ guests: [main, ...members] }: RsvpGuestGroup): void {
  if (main) main.address_from_main = false
  // The &&= can only end the sharing, never start it. If main contact A and follower B live in
  // Porto and C, who lives in Faro, moves to the top, B's flag is cleared and B keeps Porto.
  for (const member of members)
    member.address_from_main &&= addressFields.every((field) => member[field] === main?.[field])
}

/** Moves the main contact to the top of its party. */
const firstIs = (main: number) => (one: RsvpGuest, other: RsvpGuest) =>
  Number(other.id === main) - Number(one.id === main)

const editable = ['email', 'phone', ...addressFields] as const
const flags = ['is_wedding_guest', 'is_wedding_party', 'address_from_main'] as const

const changes = {
  'add-new'(guests: Guests, fields: Fields) {
    const group = fields.group_id ? openParty(guests, fields.group_id) : startParty(guests, [])
    group.guests.push(createGuest(guests, fields, group.id))
    addMembers(guests, group, membersOf(fields.more_guests))
    shareAddress(group)
  },
  'update-guest'(guests: Guests, fields: Fields) {
    const group = partyOf(guests, fields.group_id)
    const guest = group?.guests.find(({ id }) => id === Number(fields.guest_id))
    if (!group || !guest) throw new RangeError('No such guest')
    const members = membersOf(fields.more_guests)
    // Details can still be edited after the party has answered; only adding members is refused.
    // The check precedes the assignments, so that a refusal changes nothing.
    if (members.length) openParty(guests, group.id)
    guest.title = textOf(fields.main_title)
    guest.fname = textOf(fields.main_fname)
    guest.lname = textOf(fields.main_lname)
    // A field that was not sent stays as it is, while one sent empty becomes null. The title and
    // names above have no such check: if they are missing, they are cleared.
    for (const field of editable) if (field in fields) guest[field] = textOf(fields[field])
    for (const flag of flags) if (flag in fields) guest[flag] = Boolean(fields[flag])
    addMembers(guests, group, members)
    // Must follow the new address and flags, because followers take over whatever the main contact
    // has now. The clean-up afterwards then finds equal addresses and keeps the flags.
    shareAddress(group)
  },
  'delete-guests'(guests: Guests, fields: Fields) {
    const ids = idsOf(fields.guest_ids)
    takeOut(guests, ids)
    deleteAnswers(guests, ids)
  },
  'ungroup-party'(guests: Guests, fields: Fields) {
    const group = openParty(guests, fields.group_id)
    // Leaves the main contact in the old party: A, B, C becomes A, followed by new parties for B
    // and C directly below.
    const alone = group.guests.splice(1).map((guest) => createParty(guests, [guest]))
    guests.groups.splice(guests.groups.indexOf(group) + 1, 0, ...alone)
  },
  'guests-to-party'(guests: Guests, fields: Fields) {
    const group = openParty(guests, fields.group_id)
    const ids = idsOf(fields.guests_to_add)
    requireUnanswered(guests, ids)
    // Taking out comes before adding, since it empties the target party of these ids, too. A guest
    // who is already there just moves to its end.
    const moved = takeOut(guests, ids)
    group.guests.push(...moved.map((guest) => ({ ...guest, guest_group_id: group.id })))
  },
  'guests-to-new-party'(guests: Guests, fields: Fields) {
    const main = Number(fields.candidate_id)
    const ids = [main, ...idsOf(fields.guests_to_add)]
    requireUnanswered(guests, ids)
    const members = takeOut(guests, ids)
    // The sort is stable, so all but the chosen main contact keep their order.
    startParty(guests, members.sort(firstIs(main)))
  },
  'change-main-guest'(guests: Guests, fields: Fields) {
    partyOf(guests, fields.group_id)?.guests.sort(firstIs(Number(fields.guest_id)))
  },
}

type GuestListChange = keyof typeof changes
/**
 * Each key also becomes a route, so a method added to `changes` can be called by the app at once.
 */
export const guestListChanges = Object.keys(changes) as GuestListChange[]

export function changeGuestList(guests: Guests, change: GuestListChange, fields: Fields): void {
  changes[change](guests, fields)
  guests.groups = guests.groups.filter((group) => group.guests.length > 0)
  guests.groups.forEach(releaseAddresses)
}

/**
 * Adds each new guest as a party of one, at the top of the list and in the given order. Returns how many were on the
 * list already.
 */
export function importGuests(guests: Guests, lines: Fields[]): number {
  const added = newcomers(guests, lines)
  // Each guest goes to the top, so the rows are added backwards: C, B, A ends up as A, B, C.
  // Calling the change directly spares the clean-up of the whole list for every row.
  for (const line of [...added].reverse()) changes['add-new'](guests, line)
  // Also counts rows that were merged into an earlier row of the same file.
  return lines.length - added.length
}
