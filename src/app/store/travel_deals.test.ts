import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import type { TravelDeal } from '@/shell/records/travelDeals'
import { useTravelDealsStore } from './travel_deals'

const deal = (id: number, fields: Partial<TravelDeal> = {}) =>
  ({
    id,
    title: `Deal ${id}`,
    description: '',
    destination_id: 5,
    travel_type_id: 2,
    ...fields,
  }) as TravelDeal

it.each([
  ['no filter', {}, [12, 1], 13],
  ['a region as text', { region: '5' }, [12], 12],
  ['a type as text, which fits no number', { type: '2' }, [], 0],
  ['a search with blanks around it', { searchTerm: ' Bali ' }, [1], 1],
  ['a search of two letters', { searchTerm: 'zz ' }, [12, 1], 13],
  ['smaller pages', { region: 5, paginationCount: 5 }, [5, 5, 2], 12],
])('divides the deals into pages: %s', (_, filters, sizes, count) => {
  const deals = useTravelDealsStore()
  const list = Array.from({ length: 12 }, (_, index) => deal(index + 1))
  deals.travelDeals = [...list, deal(13, { description: 'Sunny bali', destination_id: 1 })]
  deals.setupPagination(filters)
  expect(deals.pages.map((page) => page.deals.length)).toEqual(sizes)
  expect(deals.numberOfDeals).toBe(count)
  expect(deals.currentPage(9)).toEqual(deals.currentPage(0))
})

it('keeps the chosen filter when the deals arrive after it', async () => {
  signIn()
  const deals = useTravelDealsStore()
  deals.setupPagination({ region: 4 })
  await deals.load()
  expect(new Set(deals.currentPage(0).deals.map(({ destination_id }) => destination_id))).toEqual(
    new Set([4]),
  )
})

it('compares ids that come as texts, and does without the lists of filters', async () => {
  const data = {
    travel_hub_deals: [{ id: '1', title: 'Bali', link_url: null, destination_id: '5' }, { id: 2 }],
  }
  signIn(() => Response.json({ data }))
  const deals = useTravelDealsStore()
  await deals.load()
  deals.setupPagination({ region: 5 })
  expect(deals.currentPage(0).deals).toMatchObject([{ id: 1, link_url: '' }])
  expect([deals.destinations, deals.types]).toEqual([[], []])
})
