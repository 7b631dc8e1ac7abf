import { describe, expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import type { RsvpGuest } from '@/shell/records/guests'
import { useRsvpContactsStore, type GuestChange } from './rsvp_contacts'
import { useRsvpResponsesStore } from './rsvp_responses'

async function loadedList(answer?: Parameters<typeof signIn>[0]) {
  const signedIn = signIn(answer)
  const list = useRsvpContactsStore()
  await list.load()
  return { ...signedIn, list, before: list.numberOfGuestsUnfiltered }
}

const changesAnswer = (reply: () => Response) => (request: Request) =>
  request.method === 'POST' ? reply() : undefined

it('stores the result of every change, and ignores an older load that arrives later', async () => {
  let release = () => {}
  let slow = false
  const { service, list, before } = await loadedList((request): Promise<Response> | undefined => {
    if (request.method !== 'GET' || !slow) return undefined
    slow = false
    const old = service.fetch(request)
    return new Promise((resolve) => (release = () => resolve(old)))
  })

  slow = true
  const load = list.load()
  await list.addNewGuest({
    fname: 'Wren',
    more_guests: [{ title: null, fname: 'Ida', lname: '', name_unknown: null }],
  })
  release()
  await load
  expect(list.numberOfGuestsUnfiltered).toBe(before + 2)
  expect(list.guestSaveSucces).toBe(true)

  const [party] = list.rsvpGuestGroups
  const [wren, ida] = party?.guests ?? []
  if (!party || !wren || !ida) throw new Error('The new party is missing')
  await list.changeMainGuest({ group_id: party.id, guest_id: ida.id })
  expect(list.findGroupById(party.id)?.guests[0]).toMatchObject({ fname: 'Ida' })
  await list.ungroupParty({ group_id: party.id })
  expect(list.findGroupById(party.id)?.guests).toHaveLength(1)
  await list.groupGuestsToNewParty({ candidate_id: wren.id, guests_to_add: [ida.id] })
  expect(list.findGuestById(String(wren.id))?.guest_group_id).toBe(list.rsvpGuestGroups[0]?.id)
  await list.deleteSelectedContacts([wren.id, ida.id])
  expect(list.numberOfGuestsUnfiltered).toBe(before)
})

it('completes a new guest, and changes nothing on a reply without the list', async () => {
  const { list, requests, before } = await loadedList(changesAnswer(() => Response.json({ data: {} })))
  await expect(list.addNewGuest({ fname: 'Wren', lname: null })).resolves.toBe(true)
  expect(JSON.parse(requests.at(-1)?.body ?? '')).toMatchObject({
    group_id: null,
    name_unknown: null,
    title: null,
    email: null,
    more_guests: [],
    fname: 'Wren',
    ...{
      lname: '',
      country_code: '',
      address1: '',
      address2: '',
      city: '',
      state: '',
      zip_code: '',
      phone: '',
    },
  })
  expect([list.numberOfGuests, list.guestSaveSucces]).toEqual([before, false])
})

it('keeps guests of whom the server sends nothing but an id', async () => {
  const groups = [
    { id: '7', guests: [{ id: '8' }, { id: 9, guest_group_id: 7, zip_code: 97205 }] },
    { id: 10 },
  ]
  const { list } = await loadedList(() =>
    Response.json({ data: { rsvp_guest_groups: groups, already_listed: null } }),
  )
  expect(list.findGroupById(7)?.guests).toMatchObject([
    { id: 8, guest_group_id: 7 },
    { id: 9, zip_code: '97205' },
  ])
  expect(list.rsvpGuestGroups).toHaveLength(1)
})

it('keeps the list after a malformed response', async () => {
  const broken = { rsvp_guest_groups: [{ id: 1, guests: 'none' }] }
  const { list, before } = await loadedList(changesAnswer(() => Response.json({ data: broken })))
  await expect(list.ungroupParty({ group_id: 301 })).rejects.toBeInstanceOf(WrongAnswerError)
  expect(list.numberOfGuests).toBe(before)
})

type List = ReturnType<typeof useRsvpContactsStore>
const twoGuests = new File(['First Name,Last Name\nAda,Stone\nBo,Reed\n'], 'guests.csv')

describe.each([
  ['a guest', 1, 2, (list: List) => list.addNewGuest({ fname: 'Wren ' })],
  ['a spreadsheet', 2, 2, (list: List) => list.uploadGuestBulk(twoGuests)],
])('%s whose response gets lost', (_, count, countAfterTwo, add) => {
  async function losingOnce({ isMade = true, listFailsToo = false }) {
    const line = { hasLost: false, isDown: false }
    const loaded = await loadedList((request): Promise<Response> | Response | undefined => {
      if (line.isDown) return new Response(null, { status: 404 })
      if (request.method !== 'POST' || line.hasLost) return undefined
      Object.assign(line, { hasLost: true, isDown: listFailsToo })
      const lost = new Response(null, { status: 504 })
      return isMade ? loaded.service.fetch(request).then(() => lost) : lost
    })
    const added = () =>
      loaded.service.couple.guests.groups.flatMap(({ guests }) => guests).length - loaded.before
    return { list: loaded.list, line, added }
  }

  it('counts as saved when the list shows it, and may then be sent again', async () => {
    const { list, added } = await losingOnce({})
    await add(list)
    expect([added(), list.guestSaveSucces]).toEqual([count, true])
    await add(list)
    expect(added()).toBe(countAfterTwo)
  })

  it.each([{ isMade: false }, { listFailsToo: true }])('is there once after another try: %o', async (how) => {
    const { list, line, added } = await losingOnce(how)
    await expect(add(list)).rejects.toThrow()
    line.isDown = false
    await add(list)
    expect(added()).toBe(count)
  })
})

function changeGuest(list: List, guest: RsvpGuest, change: Partial<GuestChange>) {
  const { id, guest_group_id, title, fname, lname, ...details } = guest
  const names = { main_title: title, main_fname: fname, main_lname: lname }
  const ids = { guest_id: id, group_id: guest_group_id, is_main_guest: true }
  return list.updateGuest({ ...details, ...names, ...ids, more_guests: [], ...change })
}
const changeOfDaniel = (list: List, change: Partial<GuestChange>) =>
  changeGuest(list, list.findGuestById(1001)!, change)

it.each([
  ['another city', (list: List) => changeOfDaniel(list, { city: 'Salem' })],
  ['another kind of guest', (list: List) => changeOfDaniel(list, { is_wedding_party: true })],
  [
    'two of a larger party as a new one',
    (list: List) => list.groupGuestsToNewParty({ candidate_id: 1001, guests_to_add: [1001, 1002] }),
  ],
])('does not count as made when a server error prevented it: %s', async (_, change) => {
  const { list } = await loadedList(changesAnswer(() => new Response(null, { status: 500 })))
  await expect(change(list)).rejects.toMatchObject({ status: 500 })
})

it.each([
  [
    'an existing party',
    (list: List) => list.groupGuestsToExistingParty({ group_id: 303, guests_to_add: [1024] }),
  ],
  ['a new party', (list: List) => list.groupGuestsToNewParty({ candidate_id: 1007, guests_to_add: [1024] })],
])(
  'warns once before a guest whom the partner has just put into another party moves to %s',
  async (_, move) => {
    const { service, list, requests } = await loadedList()
    const { guests } = service.couple
    guests.answers = {}
    const partyOf = (id: number) => guests.groups.find((group) => group.guests.some((one) => one.id === id))
    const moves = () => requests.filter(({ path }) => path.includes('guests-to')).length
    const from = partyOf(1024)!
    const theirs = partyOf(1001)!
    const [guest] = from.guests.splice(
      from.guests.findIndex(({ id }) => id === 1024),
      1,
    )
    theirs.guests.push({ ...guest!, guest_group_id: theirs.id })

    await expect(move(list)).rejects.toThrow('has been added to another party in the meantime')
    expect([partyOf(1024)?.id, moves()]).toEqual([theirs.id, 0])
    await move(list)
    expect(partyOf(1024)).toBe(partyOf(1007))
    // An earlier attempt or the partner has done the same.
    await move(list)
    expect(moves()).toBe(1)
  },
)

it.each(['deleted', 'moved'])(
  'moves the other guests if the partner has just %s one of them',
  async (news) => {
    const { service, list } = await loadedList()
    const { guests } = service.couple
    guests.answers = {}
    const one = guests.groups.flatMap((group) => group.guests).find(({ id }) => id === 1024)!
    for (const group of guests.groups) group.guests = group.guests.filter((guest) => guest !== one)
    if (news === 'moved')
      guests.groups.find(({ id }) => id === 301)!.guests.push({ ...one, guest_group_id: 301 })
    await list.groupGuestsToExistingParty({ group_id: 301, guests_to_add: [1024, 1007] })
    expect(list.findGuestById(1007)?.guest_group_id).toBe(301)
  },
)

/** Adds a companion without a name, who makes the guest a party of two. */
const addCompanion = (list: List, guest?: RsvpGuest) =>
  changeGuest(list, guest!, { more_guests: [{ title: null, fname: '', lname: '', name_unknown: true }] })
const singleGuests = ({ rsvpGuestGroups }: List) =>
  rsvpGuestGroups.flatMap(({ guests }) => (guests.length === 1 ? guests : []))

it('adds a companion once, also when the browser repeats the request', async () => {
  const { service, list, before } = await loadedList(async (request) => {
    if (request.method === 'POST') await service.fetch(request.clone())
    return undefined
  })
  service.couple.guests.answers = {}
  await addCompanion(list, singleGuests(list)[0])
  expect(list.numberOfGuestsUnfiltered).toBe(before + 1)
})

it('adds a companion without a name after an error, also if another party got one meanwhile', async () => {
  let isDown = true
  const { service, list, before } = await loadedList(({ method }) => {
    if (method === 'GET' || !isDown) return undefined
    isDown = false
    return Response.error()
  })
  service.couple.guests.answers = {}
  const [first, second] = singleGuests(list)
  await expect(addCompanion(list, first)).rejects.toThrow()
  await addCompanion(list, second)
  await addCompanion(list, first)
  expect(list.numberOfGuestsUnfiltered).toBe(before + 2)
})

it('imports a spreadsheet in its order', async () => {
  const { list } = await loadedList()
  const sheet = 'Title,First Name,Last Name,City\nMs.,Ada,"Stone, Jr.",Bath\n,Bo,,\n'
  await list.uploadGuestBulk(new File([sheet], 'guests.csv', { type: 'text/csv' }))
  expect(list.flatListOfGuests.slice(0, 2)).toMatchObject([
    { lname: 'Stone, Jr.', city: 'Bath' },
    { fname: 'Bo' },
  ])
  expect(list.guestSaveSucces).toBe(true)
})

it('is refused guests for a party that has answered, and counts the answers anew when such a guest goes', async () => {
  const { list } = await loadedList()
  const responses = useRsvpResponsesStore()
  await responses.load()
  const counted = responses.response_count
  const change = list.groupGuestsToExistingParty({ group_id: 301, guests_to_add: [1007] })
  await expect(change).rejects.toMatchObject({ status: 406 })
  await list.deleteSelectedContacts([1001])
  await vi.waitFor(() => expect(responses.response_count).toBe(counted - 1))
})

it('finds guests, parties and pages', () => {
  const list = useRsvpContactsStore()
  expect(list.currentPage(0)).toEqual({ pageStart: 0, pageEnd: 0, contacts: [] })
  const guests = [
    { id: 12, guest_group_id: 3, email: 'mia@example.com' },
    { id: 13, email: null },
  ]
  list.rsvpGuestGroups = [{ id: 3, guests }] as typeof list.rsvpGuestGroups
  list.setupPagination({ paginationCount: 1 })
  expect(list.numberOfPages).toBe(2)
  expect(list.currentPage(5)).toBe(list.currentPage(0))
  expect(list.findGuestById('12')?.id).toBe(12)
  expect(list.findGuestById(99)).toBeNull()
  expect(list.findGuestByEmail('MIA@example.com')).toBe(true)
  expect(list.findGuestByEmail('')).toBe(false)
  list.setupPagination({ textFilter: 'nobody' })
  expect(list).toMatchObject({
    numberOfPages: 0,
    numberOfGuests: 0,
    numberOfGuestsUnfiltered: 2,
    hasGuests: true,
  })
})
