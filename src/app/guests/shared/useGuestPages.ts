import { computed, onMounted, ref, watch } from 'vue'
import type { RsvpGuest } from '@/shell/records/guests'
import { useRsvpContactsStore } from '../../store/rsvp_contacts'
import { useRsvpResponsesStore, type SavedSearch } from '../../store/rsvp_responses'
import { useSelection } from './useSelection'

export const noBoxes = {
  guestFilter: false,
  partyFilter: false,
  attendFilter: false,
  notAttendFilter: false,
  noResponseFilter: false,
}

export type FilterBoxes = typeof noBoxes

interface GuestPagesOptions {
  /** Searches by name only. */
  ignoreEmail?: boolean
  /** Filtering clears the selection of the first page, not of the visible one. */
  unticksFirstPage?: boolean
  canTick?: (guest: RsvpGuest) => boolean
  /** The state of the last visit. */
  start?: SavedSearch | null
}

/**
 * The search, filters, page and selection of one screen with the guest list. All screens share the pages in the
 * store, which resets its filters with every new list. This applies the screen's own filters again whenever they
 * differ.
 */
export function useGuestPages({ ignoreEmail, unticksFirstPage, canTick, start }: GuestPagesOptions = {}) {
  const list = useRsvpContactsStore()
  const responses = useRsvpResponsesStore()
  const {
    searchText: startText = '',
    paginationIndex: startIndex = 0,
    scrollTop = 0,
    ...startBoxes
  } = start ?? {}
  const searchText = ref(startText)
  const boxes = ref({ ...noBoxes, ...startBoxes })
  const paginationIndex = ref(startIndex)

  const page = computed(() => list.currentPage(paginationIndex.value))
  const selection = useSelection(() => page.value.contacts.flatMap(({ guests }) => guests), canTick)

  /** The props of `ListPager`. */
  const pager = computed(() => ({
    start: page.value.pageStart,
    end: page.value.pageEnd,
    total: list.numberOfGuests,
    noun: list.numberOfGuests > 1 ? 'Guests' : 'Guest',
  }))

  const paginate = () => list.setupPagination({ textFilter: searchText.value, ignoreEmail, ...boxes.value })

  watch([searchText, boxes], () => {
    if (unticksFirstPage) paginationIndex.value = 0
    selection.untickPage()
    paginationIndex.value = 0
    paginate()
  })

  watch(
    () => [list.rsvpGuestGroups, responses.rsvp_responses],
    () => {
      paginate()
      if (list.hasGuests)
        paginationIndex.value = Math.min(paginationIndex.value, Math.max(list.numberOfPages - 1, 0))
      selection.untick(
        selection.selectedContacts.filter((id) => {
          const guest = list.findGuestById(id)
          return !guest || canTick?.(guest) === false
        }),
      )
    },
    { immediate: true },
  )

  // Waits until the router has scrolled to the top.
  onMounted(() => scrollTop && requestAnimationFrame(() => window.scrollTo(0, scrollTop)))

  /** For `start`, when the couple comes back. */
  const searchNow = (): SavedSearch => ({
    ...boxes.value,
    searchText: searchText.value,
    paginationIndex: paginationIndex.value,
    scrollTop: window.scrollY,
  })

  return { searchText, boxes, paginationIndex, page, pager, selection, searchNow }
}
