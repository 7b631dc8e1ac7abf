import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { TEXT_UNKNOWN_NAME } from '@/shell/appConstants'
import { wasMadeBefore, type Trace } from '@/shell/changes/confirmed'
import { onceMade } from '@/shell/changes/onceMade'
import { newSendKey } from '@/shell/changes/sendKey'
import { additionsTo, holdsFields } from '@/shell/changes/traces'
import { ConflictError } from '@/shell/failures'
import { isNumberOrNull, isText, listOf, nullable, readAs, shape } from '@/shell/guards/shape'
import { isGuestGroup, type RsvpGuest, type RsvpGuestGroup } from '@/shell/records/guests'
import { sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'
import {
  cutIntoPages,
  guestFilter,
  type GuestFilters,
  type GuestPage,
  type GuestPagination,
} from '../rules/guestPages'
import { useRsvpResponsesStore, type SavedSearch } from './rsvp_responses'

const PATH = '/users/resources/rsvp-contacts'
const PAGE_SIZE = 10

export interface PagingOptions extends GuestFilters {
  paginationCount?: number | null
}

export interface PartyMember {
  title: string | null
  fname: string
  lname: string
  name_unknown: boolean | null
}

/** Only the form of an existing guest has these. */
type Marks = 'is_wedding_guest' | 'is_wedding_party' | 'address_from_main'

/** A new guest: without a party's id the guest starts a new one, with `more_guests` as its members. */
export interface NewGuest
  extends PartyMember, Omit<RsvpGuest, 'id' | 'guest_group_id' | Marks | keyof PartyMember> {
  group_id: number | null
  more_guests: PartyMember[]
}

export type GuestToAdd = { [Field in keyof NewGuest]?: NewGuest[Field] | null }

export interface GuestChange extends Omit<RsvpGuest, 'id' | 'guest_group_id' | 'title' | 'fname' | 'lname'> {
  guest_id: number
  group_id: number
  is_main_guest: boolean
  main_title: string | null
  main_fname: string | null
  main_lname: string | null
  more_guests: PartyMember[]
}

interface ListReply {
  rsvp_guest_groups: RsvpGuestGroup[] | null
  titles: string[] | null
  /** After an import: how many of its guests were on the list before, and the columns that were left out. */
  already_listed: number | null
  unread_columns: string[] | null
}

const noPage: GuestPage = { pageStart: 0, pageEnd: 0, contacts: [] }

const newGuest: NewGuest = {
  group_id: null,
  name_unknown: null,
  title: null,
  fname: '',
  lname: '',
  country_code: '',
  address1: '',
  address2: '',
  city: '',
  state: '',
  zip_code: '',
  phone: '',
  email: null,
  more_guests: [],
}

const nameOf = ({ fname, lname }: Pick<GuestToAdd, 'fname' | 'lname'>) =>
  `${fname?.trim() ?? ''} ${lname?.trim() ?? ''}`.trim()

/** Guests without a name count as namesakes, too. */
export const isNamesake = (one: Pick<GuestToAdd, 'fname' | 'lname' | 'name_unknown'>) => {
  const name = one.name_unknown ? '' : nameOf(one)
  return (guest: RsvpGuest) => nameOf(guest) === name
}
/** Whether each of them is among the guests who have come. */
const areAmong = (expected: PartyMember[], added: RsvpGuest[]) =>
  added.length >= expected.length && expected.every((one) => added.some(isNamesake(one)))

const isListReply = shape<ListReply>({
  rsvp_guest_groups: nullable(listOf(isGuestGroup)),
  titles: nullable(listOf(isText)),
  already_listed: isNumberOrNull,
  unread_columns: nullable(listOf(isText)),
})

/** The guest list: all parties in the server's order, and the same list divided into pages. */
export const useRsvpContactsStore = defineStore('rsvp_contacts', () => {
  const responses = useRsvpResponsesStore()
  // Shallow, because making thousands of guests reactive is slow. Every change replaces the whole list.
  const state = shallowReactive({
    rsvpGuestGroups: [] as RsvpGuestGroup[],
    pages: [] as GuestPagination,
    /** The number of guests that match the current filters. */
    numberOfGuests: 0,
    titles: [] as string[],
    /** The search of the guest list. */
    filters: null as SavedSearch | null,
    /** The guest list has to show that a guest was saved. */
    guestSaveSucces: false,
    /** The guests and columns that the last import has skipped. */
    skipped: { guests: 0, columns: [] as string[] },
    /** Kept outside the screen, because importing a file twice would add every guest twice. */
    runningImport: null as { spreadsheet: File; finished: Promise<true> } | null,
  })

  const flatListOfGuests = computed(() => state.rsvpGuestGroups.flatMap((group) => group.guests))
  const guestsById = computed(() => new Map(flatListOfGuests.value.map((guest) => [guest.id, guest])))

  const findGroupById = (id: number) => state.rsvpGuestGroups.find((group) => group.id === id)
  const areInParty = (groupId: number | undefined, guestIds: number[]) =>
    guestIds.every((id) => guestsById.value.get(id)?.guest_group_id === groupId)

  /** Whether these guests form a party, without any others. */
  function areWholeParty(guestIds: Set<number>): boolean {
    const party = state.rsvpGuestGroups.find(({ guests }) => guests.some(({ id }) => guestIds.has(id)))
    return party?.guests.length === guestIds.size && areInParty(party.id, [...guestIds])
  }

  /** Divides the list into pages again. Every load and every change of the list resets the filters. */
  function setupPagination({ paginationCount, ...filters }: PagingOptions = {}): void {
    const passes = guestFilter(filters, responses)
    const { pages, total } = cutIntoPages(state.rsvpGuestGroups, paginationCount || PAGE_SIZE, passes)
    state.pages = pages
    state.numberOfGuests = total
  }

  function storeList({ rsvp_guest_groups }: ListReply): boolean {
    if (!rsvp_guest_groups) return false
    for (const { id, guests } of rsvp_guest_groups) for (const guest of guests) guest.guest_group_id ||= id
    state.rsvpGuestGroups = rsvp_guest_groups
    setupPagination()
    return true
  }

  const resource = useResource('rsvp_contacts', state, {
    store({ data }) {
      const reply = readAs(data, isListReply, 'a guest list')
      if (!storeList(reply)) return false
      state.titles = reply.titles ?? []
    },
  })

  /** The response to every change contains the whole list. Returns whether it was stored. */
  async function send(path: string, body: object, ifLost: Trace): Promise<boolean> {
    const reply = await sendForData(`${PATH}/${path}`, body, { expect: isListReply, ifLost })
    return !reply || storeList(reply)
  }

  /** For a change that is visible in the reloaded list. */
  async function change(
    path: string,
    body: object,
    isMade: () => boolean | undefined,
    isRefusedIfRepeated = false,
  ): Promise<true> {
    await send(path, body, { reload: resource.load, isMade, isRefusedIfRepeated })
    return true
  }

  const additions = additionsTo(resource.load, () =>
    resource._ts.value > 0 ? flatListOfGuests.value : undefined,
  )

  async function addNewGuest(guest: GuestToAdd): Promise<true> {
    const given = Object.entries(guest).filter(([field, value]) => field in newGuest && value != null)
    const body: NewGuest = { ...newGuest, ...Object.fromEntries(given) }
    const isAmong = (added: RsvpGuest[]) => areAmong([body, ...body.more_guests], added)
    if (await send('add-new', body, additions(JSON.stringify(body), isAmong))) state.guestSaveSucces = true
    return true
  }

  /** The change of a guest can also add members to the party. Another attempt must not add them twice. */
  async function updateGuest(body: GuestChange): Promise<true> {
    const { guest_id, group_id, more_guests } = body
    const asChange = (guest?: RsvpGuest) =>
      guest && {
        ...body,
        ...guest,
        main_title: guest.title,
        main_fname: guest.fname,
        main_lname: guest.lname,
      }
    if (!more_guests.length) {
      await send(
        'update-guest',
        body,
        holdsFields(resource.load, () => asChange(guestsById.value.get(guest_id)), body),
      )
      return true
    }
    const key = JSON.stringify([group_id, more_guests])
    // Members without a name can also have come to another party.
    const ifLost = additions(key, (added) =>
      areAmong(
        more_guests,
        added.filter(({ guest_group_id }) => guest_group_id === group_id),
      ),
    )
    // The guest's fields may have changed since the first attempt.
    if (await wasMadeBefore(ifLost)) return updateGuest({ ...body, more_guests: [] })
    const { reload, isMade, close } = ifLost
    await send('update-guest', body, { reload, isMade, close, send_key: newSendKey() })
    return true
  }

  async function importGuests(spreadsheet: File): Promise<true> {
    const form = new FormData()
    form.append('csv', spreadsheet)
    // The app cannot read every kind of file, so a successful import is recognised by new guests. The list is
    // therefore reloaded first. A single new guest only counts if the file contains the name, because guests can also
    // add themselves with the contact collector.
    await resource.loadAnew()
    const text = await spreadsheet.text()
    const isNamed = ({ fname, lname }: RsvpGuest) =>
      (text.includes(fname ?? '') && text.includes(lname ?? '')) || undefined
    const isAmong = ([first, ...others]: RsvpGuest[]) =>
      first && !others.length ? isNamed(first) : Boolean(first)
    const ifLost = additions(`${spreadsheet.name} ${spreadsheet.size}`, isAmong)
    const before = flatListOfGuests.value.length
    const reply = await sendForData(`${PATH}/upload-guests-bulk`, form, { expect: isListReply, ifLost })
    if (reply) storeList(reply)
    state.skipped = { guests: reply?.already_listed ?? 0, columns: reply?.unread_columns ?? [] }
    state.guestSaveSucces = flatListOfGuests.value.length > before
    return true
  }

  function uploadGuestBulk(spreadsheet: File): Promise<true> {
    const finished = importGuests(spreadsheet).finally(() => (state.runningImport = null))
    state.runningImport = { spreadsheet, finished }
    return finished
  }

  /**
   * Puts guests into one party. Throws if this would take one of them out of another party, into which the partner has
   * just put them; the next attempt moves them all the same.
   */
  async function putTogether(
    path: string,
    body: { group_id?: number; guests_to_add: number[] },
    guestIds: number[],
    isMade: () => boolean,
  ): Promise<true> {
    const before = new Map(guestIds.map((id) => [id, guestsById.value.get(id)?.guest_group_id]))
    await resource.loadAnew()
    if (isMade()) return true
    const moved = flatListOfGuests.value.find(
      ({ id, guest_group_id }) =>
        before.has(id) &&
        ![before.get(id), body.group_id].includes(guest_group_id) &&
        findGroupById(guest_group_id)?.guests.some((other) => !before.has(other.id)),
    )
    if (!moved) return change(path, body, isMade)
    const name = nameOf(moved) || TEXT_UNKNOWN_NAME
    throw new ConflictError(
      `${name} has been added to another party in the meantime. Try again to move this guest.`,
    )
  }

  async function deleteSelectedContacts(guestIds: number[]): Promise<true> {
    const isSent = change(
      'delete-guests',
      { guest_ids: guestIds },
      () => !guestIds.some((id) => guestsById.value.has(id)),
      true,
    )
    // The server has deleted their answers, too.
    return onceMade(isSent, () => {
      if (guestIds.some(responses.hasRespondedToRsvp)) void responses.refresh()
    })
  }

  return {
    ...toRefs(state),
    ...resource,
    isLive: true,
    flatListOfGuests,
    hasGuests: computed(() => state.rsvpGuestGroups.length > 0),
    numberOfGuestsUnfiltered: computed(() => flatListOfGuests.value.length),
    numberOfPages: computed(() => state.pages.length),
    currentPage: (index: number) => state.pages[index] ?? state.pages[0] ?? noPage,
    /** Ids in routes are strings. */
    findGuestById: (id: number | string) => guestsById.value.get(Number(id)) ?? null,
    findGroupById,
    findGuestByEmail: (address: string) =>
      flatListOfGuests.value.some(({ email }) => email && email.toLowerCase() === address.toLowerCase()),
    setupPagination,

    addNewGuest,
    uploadGuestBulk,
    deleteSelectedContacts,
    updateGuest,
    ungroupParty: (body: { group_id: number }) =>
      change('ungroup-party', body, () => (findGroupById(body.group_id)?.guests.length ?? 0) < 2),
    groupGuestsToExistingParty: (body: { group_id: number; guests_to_add: number[] }) =>
      putTogether('guests-to-party', body, body.guests_to_add, () =>
        areInParty(body.group_id, body.guests_to_add),
      ),
    groupGuestsToNewParty: (body: { candidate_id: number; guests_to_add: number[] }) => {
      const guestIds = new Set([body.candidate_id, ...body.guests_to_add])
      return putTogether('guests-to-new-party', body, [...guestIds], () => areWholeParty(guestIds))
    },
    changeMainGuest: (body: { group_id: number; guest_id: number }) =>
      change('change-main-guest', body, () => findGroupById(body.group_id)?.guests[0]?.id === body.guest_id),
  }
})
