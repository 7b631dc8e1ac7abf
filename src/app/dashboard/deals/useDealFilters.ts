import { useTimeoutFn } from '@vueuse/core'
import { computed, reactive, ref, watch } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { SHORTEST_SEARCH, useTravelDealsStore } from '../../store/travel_deals'

const PAUSE_IN_TYPING = 300
const SEARCH_IS_FINISHED = 5_000

/** What the couple looks for among the travel deals, and the page of results that they see. */
export function useDealFilters() {
  const deals = useTravelDealsStore()
  const typed = ref('')
  /** Empty for all; else the entry's id as the service sent it, since ids are compared by kind too. */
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
  watch(typed, () => pause.start())
  // Whoever leaves with a deal has finished the search too, so the report outlives the screen.
  let report: ReturnType<typeof setTimeout> | undefined
  watch(
    () => filters.searchTerm,
    (search_term) => {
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
