import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { expectShape, isRecord, listOf, shape } from '@/shell/guards/shape'
import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import { sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { guestDisplayName } from '../rules/guestDisplayName'
import { cutIntoPages, guestFilter, type GuestFilters, type GuestPage } from '../rules/guestPages'
import { useRsvpResponsesStore } from './rsvp_responses'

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

/** A new guest: without a party's id the guest starts a new one, with `more_guests` as its members. */
export interface NewGuest extends PartyMember {
  group_id: number | null
  country_code: string
  address1: string
  address2: string
  city: string
  state: string
  zip_code: string
  phone: string
  email: string | null
  more_guests: PartyMember[]
}

export interface GuestChange extends Omit<RsvpGuest, 'id' | 'guest_group_id' | 'title' | 'fname' | 'lname'> {
  guest_id: number
  group_id: number
  is_main_guest: boolean
  main_title: string | null
  main_fname: string | null
  main_lname: string | null
  more_guests: PartyMember[]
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

const isGuestList = listOf(shape<RsvpGuestGroup>({ guests: listOf(shape<RsvpGuest>({})) }))

/** The guest list: the parties in the server's order, and one cut of them into pages. */
export const useRsvpContactsStore = defineStore('rsvp_contacts', () => {
  // Shallow, so that thousands of guests are not made reactive one by one; a change replaces the whole list.
  const state = shallowReactive({
    rsvpGuestGroups: [] as RsvpGuestGroup[],
    pages: [] as GuestPage[],
    numberOfGuests: 0,
    numberOfGuestsUnfiltered: 0,
    titles: [] as string[],
    /** A guest was just saved and the guest list is to say so. */
    guestSaveSucces: false,
  })

  const guests = computed(() => state.rsvpGuestGroups.flatMap((group) => group.guests))
  const guestsById = computed(() => new Map(guests.value.map((guest) => [String(guest.id), guest])))

  /** Cuts the list afresh; every load and every change of the list cuts it without filters again. */
  function setupPagination({ paginationCount, ...filters }: PagingOptions = {}): void {
    const passes = guestFilter(filters, useRsvpResponsesStore())
    const { pages, total } = cutIntoPages(state.rsvpGuestGroups, paginationCount || PAGE_SIZE, passes)
    state.pages = pages
    state.numberOfGuests = total
    state.numberOfGuestsUnfiltered = guests.value.length
  }

  function storeList(data: Record<string, unknown>): boolean {
    if (!data.rsvp_guest_groups) return false
    state.rsvpGuestGroups = expectShape(data.rsvp_guest_groups, isGuestList, 'a guest list')
    setupPagination()
    return true
  }

  const resource = useResource('rsvp_contacts', state, {
    store(reply) {
      const data = expectShape(reply.data, isRecord, 'a reply with rsvp_guest_groups')
      if (!storeList(data)) return false
      state.titles = Array.isArray(data.titles) ? data.titles : []
    },
  })

  /** Every change is answered with the whole list. */
  async function change(path: string, body: object): Promise<boolean> {
    const data = await sendForData(`${PATH}/${path}`, body)
    resource.outdated()
    return storeList(data)
  }

  async function addNewGuest(guest: Partial<{ [Field in keyof NewGuest]: NewGuest[Field] | null }>) {
    const given = Object.entries(guest).filter(([field, value]) => field in newGuest && value != null)
    if (await change('add-new', { ...newGuest, ...Object.fromEntries(given) })) state.guestSaveSucces = true
    return true
  }

  const changeAndConfirm =
    <Body extends object>(path: string) =>
    async (body: Body): Promise<true> => {
      await change(path, body)
      return true
    }

  return {
    ...toRefs(state),
    ...resource,
    setupPagination,
    hasGuests: computed(() => state.rsvpGuestGroups.length > 0),
    numberOfPages: computed(() => state.pages.length),
    currentPage: computed(() => (index: number) => state.pages[index] ?? state.pages[0] ?? noPage),
    /** A route names a guest by its id as a text. */
    findGuestById: computed(() => (id: number | string) => guestsById.value.get(String(id)) ?? null),
    findGroupById: computed(() => (id: number) => state.rsvpGuestGroups.find((group) => group.id === id)),
    findGuestByEmail: computed(
      () => (address: string) =>
        guests.value.some((guest) => guest.email && guest.email.toLowerCase() === address.toLowerCase()),
    ),
    getFlatListofGuests: computed(() => () => guests.value),
    getGuestName: computed(() => (guest: RsvpGuest) => guestDisplayName(guest)),

    setGuestSaveSucces: (saved: boolean) => void (state.guestSaveSucces = saved),
    addNewGuest,
    updateGuest: changeAndConfirm<GuestChange>('update-guest'),
    uploadGuestBulk: changeAndConfirm<FormData>('upload-guests-bulk'),
    deleteSelectedContacts: (ids: number[]) =>
      changeAndConfirm<{ guest_ids: number[] }>('delete-guests')({ guest_ids: ids }),
    ungroupParty: changeAndConfirm<{ group_id: number }>('ungroup-party'),
    groupGuestsToExistingParty: changeAndConfirm<{ group_id: number; guests_to_add: number[] }>(
      'guests-to-party',
    ),
    groupGuestsToNewParty: changeAndConfirm<{ candidate_id: number; guests_to_add: number[] }>(
      'guests-to-new-party',
    ),
    changeMainGuest: changeAndConfirm<{ group_id: number; guest_id: number }>('change-main-guest'),
  }
})
