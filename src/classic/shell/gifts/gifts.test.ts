/*
 * Checks the gift helpers against a fixed clock: which pledges are hidden, how a sparse server
 * record is read, how ages are worded, and how brands are chosen and priced. Tests that need a
 * couple open a classic page first, which fills `App.userData`; the brand tests work on plain
 * rows.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { readAs, shape } from '@/shell/guards/shape'
import { giftUserData, type ClassicBrand } from '@/shell/records/classicGifts'
import { formatDate } from './formatDate'
import {
  filterAndSortGCBrands,
  findBrandByImageId,
  findBrandByName,
  getGCAmounts,
  getGCBrandCategories,
  sortBrandsByCategory,
  timeSince,
} from './giftCardBrands'
import { getUnopenedGifts, isGiftHidden } from './gifts'
import { App } from '../app'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE
/**
 * Months count from 0, so this is noon on 13 June 2027, local time.
 */
const now = new Date(2027, 5, 13, 12)

beforeEach(() => {
  // Only `Date` is faked; real timers keep running. The returned function is the clean-up after
  // each test.
  vi.useFakeTimers({ toFake: ['Date'], now })
  return () => void vi.useRealTimers()
})

it('hides a pledge for its first hour', () => {
  openClassicPage()
  const pledge = App.userData.gifts.list.find(({ offline, opened }) => offline && !opened)!
  // As the only gift, and an unopened one, the pledge alone decides whether the count is 0 or 1.
  App.userData.gifts.list = [pledge]
  for (const [minutes, isHidden] of [
    [10, true],
    [61, false],
  ] as const) {
    // `pledged` is in seconds, while the clock gives milliseconds.
    pledge.pledged = (now.getTime() - minutes * MINUTE) / 1000
    expect([isGiftHidden(pledge), getUnopenedGifts().length]).toEqual([isHidden, isHidden ? 0 : 1])
  }
})

it('is read from a record in which the server leaves out what has no value', () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // The list comes as an object with a gap in its keys, numbers and flags come as text, and
  // several values are `null` or absent.
  const sent = {
    gifts: {
      list: { 0: { id: 8101, total: '12.50', giver: null, items: null, offline: '0' }, 2: { id: 8102 } },
    },
    balance: {
      remaining: { wishvale: '25.00' },
      redeemedItems: [{ id: '5', data: [] }, { status: 'PENDING' }],
    },
    all_brands: null,
  }
  const { gifts, balance, all_brands } = readAs(sent, shape(giftUserData), 'the gifts')
  // The object becomes an array, "12.50" a number and "0" `false`. The entry that has nothing but
  // an id is dropped.
  expect(gifts.list).toEqual([
    expect.objectContaining({ id: '8101', total: 12.5, giver: '', items: [], offline: false, notes: [] }),
  ])
  // The redeemed item without an id is dropped, and an empty array as `data` is read as `null`.
  expect(balance).toMatchObject({
    remaining: { wishvale: 25, target: null },
    redeemedItems: [{ id: 5, brand: '', date: null, data: null }],
    productLists: { target: [] },
  })
  expect(all_brands).toEqual([])
  // A list of the wrong type must fail, not pass for an empty one.
  expect(() => readAs({ ...sent, gifts: { list: 'none' } }, shape(giftUserData), 'the gifts')).toThrow()
})

it('says how long ago a gift was made, and after a day the date', () => {
  openClassicPage()
  // The ages lie around each limit: 1.5 minutes round up to 2, 60 minutes are the first to count
  // as an hour, and 22.6 hours round to 23.
  const ages = [
    -MINUTE,
    0.5 * MINUTE,
    MINUTE,
    1.5 * MINUTE,
    59 * MINUTE,
    60 * MINUTE,
    22.6 * 60 * MINUTE,
    DAY,
  ]
  // A function, so that the same ages can be written again once the page has the `uk` class.
  const written = () => ages.map((age) => formatDate(now.getTime() - age))
  expect(written()).toEqual([
    'Just now',
    'Just now',
    '1 min ago',
    '2 min ago',
    '59 min ago',
    '1 hour ago',
    '23 hours ago',
    '6/12/27',
  ])
  document.body.classList.add('uk')
  expect(written().at(-1)).toBe('12/6/27')
  document.body.classList.remove('uk')
})

// Unlike `formatDate`, this rounds down: 90 minutes stay 1 hour. A count of 0 keeps the singular.
it.each([
  [90 * MINUTE, false, '1 hour ago'],
  [3 * DAY, true, 'hace 3 días'],
  [14 * DAY, false, '2 weeks ago'],
  [40 * DAY, false, '5 weeks ago'],
  [0, true, 'hace 0 segundo'],
])('puts %i ms (Spanish: %s) into "%s"', (age, isSpanish, text) => {
  expect(timeSince(now.getTime() - age, isSpanish)).toBe(text)
})

describe('gift-card brands', () => {
  // The image id equals the order id, and `category` is the first of the categories.
  const row = (brand: string, orderid: string, categories?: string[], more: Partial<ClassicBrand> = {}) =>
    ({ brand, orderid, imageid: orderid, active: 1, product_type: 'BALANCE', product_categories: categories, category: categories?.[0] ?? '', ...more }) as ClassicBrand // prettier-ignore
  const brands = [
    row('TRIPS', '10', ['Travel', 'Other']),
    row('FOOD', '9', ['Other', 'Dining']),
    row('PLAIN', '11'),
    row('OLD', '1', ['Past'], { active: 0 }),
    row('SAIL', '2', ['Sea'], { product_type: 'EXPERIENCE' }),
    row('SAIL', '3', ['Sea']),
    row('PRIME', '12', ['Dining'], { product_type: 'DESIGNATED' }),
  ]
  const names = (list: ClassicBrand[]) => list.map(({ brand }) => brand)

  it('are offered by category, in the order of the server', () => {
    // "Past" is missing because its only brand is inactive; "Sea" is there thanks to the second
    // SAIL row.
    expect(getGCBrandCategories(brands)).toEqual(['Dining', 'Sea', 'Travel', 'Other'])
    // Order ids compare as numbers: as text, "10" would come before "3".
    expect(names(filterAndSortGCBrands(brands, 'all'))).toEqual(['SAIL', 'FOOD', 'TRIPS', 'PLAIN', 'PRIME'])
    expect(names(filterAndSortGCBrands(brands, 'Dining'))).toEqual(['FOOD', 'PRIME'])
    // Here "Other" has no special place: FOOD stands under it, between the empty category and
    // "Past".
    expect(names(sortBrandsByCategory(brands))).toEqual(['PLAIN', 'FOOD', 'OLD', 'SAIL', 'TRIPS'])
  })

  it('are found by their first entry, even if that is an experience', () => {
    expect([findBrandByName(brands, 'SAIL'), findBrandByName(brands, 'NONE')]).toEqual([null, null])
    expect(findBrandByName(brands, 'PRIME')?.orderid).toBe('12')
    // PRIME is found by name but not by image id, which accepts only `BALANCE`.
    expect([findBrandByImageId(brands, 9)?.brand, findBrandByImageId(brands, 12)]).toEqual(['FOOD', null])
  })

  // The second row stops at 2000 although its range goes on to 5000.
  it.each([
    [[{ start: 10, end: 100 }], null, [25, 50, 75, 100]],
    [[{ start: 500, end: 5000 }], null, [500, 1000, 1500, 2000]],
    [null, [{ value: '25' }, { value: '50' }, { value: '2500' }, { value: '100' }], [25, 50]],
    [null, null, null],
  ])('are sold from %j or %j in %j', (range, listed, amounts) => {
    expect(getGCAmounts(range, listed)).toEqual(amounts)
  })
})
