import { defineStore } from 'pinia'
import { computed, reactive, ref, toRefs } from 'vue'
import { isText, listOf, nullable, readAs, shape, shownListOf } from '@/shell/guards/shape'
import { plainText } from '@/shell/plainText'
import {
  isTravelDeal,
  isTravelDealType,
  isTravelDestination,
  type TravelDeal,
  type TravelDealType,
  type TravelDestination,
} from '@/shell/records/travelDeals'
import type { ReplyEnvelope } from '../requests/resources'
import { catalogue, useResource } from '../requests/useResource'

export interface DealFilters {
  /** The id of a region, as a number or a string; empty or 0 for all regions. */
  region?: number | string
  type?: number | string
  searchTerm?: string
  paginationCount?: number
}

export interface DealPage {
  /** Numbers of the first and the last deal on the page, within the filtered list. */
  pageStart: number
  pageEnd: number
  deals: TravelDeal[]
}

const DEALS_ON_PAGE = 12
/** Shorter search texts are ignored. */
export const SHORTEST_SEARCH = 3

const hasDeals = shape({
  travel_hub_deals: nullable(listOf(isTravelDeal)),
  travelhub_destinations: shownListOf(isTravelDestination),
  traveldeals_types: shownListOf(isTravelDealType),
  default_image: isText,
})

const dealPasses = (deal: TravelDeal, { region, type, searchTerm = '' }: DealFilters): boolean => {
  const term = plainText(searchTerm)
  const text = [deal.title, deal.description, deal.brand_name].map((part) => part ?? '').join(' ')
  return (
    (!region || deal.destination_id === Number(region)) &&
    (!type || deal.travel_type_id === type) &&
    (term.length < SHORTEST_SEARCH || plainText(text).includes(term))
  )
}

function paged(deals: TravelDeal[], count: number): DealPage[] {
  return Array.from({ length: Math.ceil(deals.length / count) }, (_, page) => {
    const pageStart = page * count
    const onPage = deals.slice(pageStart, pageStart + count)
    return { pageStart, pageEnd: pageStart + onPage.length - 1, deals: onPage }
  })
}

const noDeals: DealPage = { pageStart: 0, pageEnd: 0, deals: [] }

export const useTravelDealsStore = defineStore('travel_deals', () => {
  const state = reactive({
    travelDeals: [] as TravelDeal[],
    destinations: [] as TravelDestination[],
    types: [] as TravelDealType[],
    defaultImage: '',
  })
  const filters = ref<DealFilters>({})
  const pages = computed(() =>
    paged(
      state.travelDeals.filter((deal) => dealPasses(deal, filters.value)),
      filters.value.paginationCount ?? DEALS_ON_PAGE,
    ),
  )

  function store({ data }: ReplyEnvelope): boolean {
    const reply = readAs(data, hasDeals, 'a reply with travel deals')
    if (!reply.travel_hub_deals) return false
    state.travelDeals = reply.travel_hub_deals
    state.destinations = reply.travelhub_destinations
    state.types = reply.traveldeals_types
    state.defaultImage = reply.default_image
    return true
  }

  const resource = useResource('travel_deals', state, { path: catalogue('travel-deals'), store })

  return {
    ...toRefs(state),
    ...resource,
    /** Deals expire while the app stays open. */
    isLive: true,
    pages,
    numberOfPages: computed(() => pages.value.length),
    numberOfDeals: computed(() => (pages.value.at(-1)?.pageEnd ?? -1) + 1),
    currentPage: (index: number) => pages.value[index] ?? pages.value[0] ?? noDeals,
    /** Keeps the filters when the deals are reloaded. */
    setupPagination: (chosen: DealFilters = {}) => void (filters.value = { ...chosen }),
  }
})
