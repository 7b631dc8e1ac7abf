/*
 * Holds what is typed and picked in the travel deals filters and passes it on to the store. Typed
 * text reaches the filters only after a pause; any change there returns to the first page and has
 * the store set up its pagination anew. Separate watchers report searches and filter choices to
 * the analytics.
 */
import { useTimeoutFn } from '@vueuse/core'
import { computed, reactive, ref, watch } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { SHORTEST_SEARCH, useTravelDealsStore } from '../../store/travel_deals'

const PAUSE_IN_TYPING = 300
const SEARCH_IS_FINISHED = 5_000

/** The search text, the filters and the current page of the travel deals. */
export function useDealFilters() {
  const deals = useTravelDealsStore()
  const typed = ref('')
  /** Ids; empty for all. */
  const filters = reactive({ searchTerm: '', region: '' as string | number, type: '' as string | number })
  const pageIndex = ref(0)

  const isFiltered = computed(
    () => filters.searchTerm.length >= SHORTEST_SEARCH || Boolean(filters.region) || Boolean(filters.type),
  )

  watch(
    filters,
    () => {
      pageIndex.value = 0
      deals.setupPagination(filters)
    },
    { immediate: true },
  )

  watch(typed, () => void productAnalytics.track('Start Search Travel Deals'), { once: true })
  const pause = useTimeoutFn(() => (filters.searchTerm = typed.value), PAUSE_IN_TYPING, { immediate: false })
  // Each keystroke restarts the pause, so quick typing leads to one change of the search term.
  watch(typed, () => pause.start())
  // Leaving the screen also ends a search, so it is still reported.
  let report: ReturnType<typeof setTimeout> | undefined
  watch(
    () => filters.searchTerm,
    (search_term) => {
      // Cleared before the length is checked, so a term cut too short also cancels the report of
      // the previous one.
      clearTimeout(report)
      if (search_term.length < SHORTEST_SEARCH) return
      report = setTimeout(
        () => productAnalytics.track('Finished Search Travel Deals', { search_term }),
        SEARCH_IS_FINISHED,
      )
    },
  )
  watch(
    () => filters.region,
    (region) => {
      // An empty region matches no id and is reported as 'All'.
      const name = deals.destinations.find(({ id }) => id === region)?.destination
      productAnalytics.track('Travel Deals - Region Filter', { region: name ?? 'All' })
    },
  )
  watch(
    () => filters.type,
    (type) => {
      const name = deals.types.find(({ id }) => id === type)?.name
      productAnalytics.track('Travel Deals - Type Filter', { type: name ?? 'All' })
    },
  )

  return { typed, filters, pageIndex, isFiltered }
}
