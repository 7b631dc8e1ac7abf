/*
 * Checks the plain functions behind the gift lists without rendering anything: order and texts of
 * items, cards per page, the dots of a carousel, and the choice of suggestions. Tables of input
 * and expected output cover the limits where a result changes. Small factories fill in the fields
 * a function needs, and cards are reduced to ids, names or short words so that whole pages can be
 * compared at once.
 */
import { describe, expect, it } from 'vitest'
import type { PromoGiftCard, RegistryItem, SampleItem } from '@/shell/records/items'
import { cardsToShow } from '../carousels/cardsToShow'
import { dotWindow } from '../carousels/dotWindow'
import { inListOrder, priceText, remainingText, shortened } from './itemTexts'
import { inPages, registryCards } from './registryCards'
import { generatePages, moreGifts, popularCards, type SuggestionCard } from './suggestions/suggestions'

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

describe('a registry item', () => {
  const item = (orderid: number, numRequested = 1) => ({ orderid, numRequested })

  it('keeps its place, and the any-amount gift stands last, or first while the list is off', () => {
    const first = item(2)
    const list = [item(5, -1), item(7), first, item(2), item(1)]
    // The gift with -1 requested has place 5, yet it comes after 7: its own place is ignored. The
    // two items with place 2 are equal, and the first must stay first.
    expect(inListOrder(list, true).map(({ orderid }) => orderid)).toEqual([1, 2, 2, 7, 5])
    expect(inListOrder(list, false).map(({ orderid }) => orderid)).toEqual([5, 1, 2, 2, 7])
    expect(inListOrder(list, true)[1]).toBe(first)
  })

  describe('shows its price', () => {
    // A range needs both ends: 20 with a maximum of 0 shows nothing without a price, and a minimum
    // of 0 falls back to the price of 30.
    it.each([
      [20, 0, 0, '$', ''],
      [20, 100, 0, '$', '$20 - $100'],
      [0, 100, 30, '$', '$30'],
      [null, null, 1500, '$', '$1,500'],
      [25, 500, 0, '£', '£25 - £500'],
    ])('%s to %s, or %s in %s: "%s"', (min_price, max_price, price, symbol, text) => {
      expect(priceText({ min_price, max_price, price }, symbol)).toBe(text)
    })
  })

  it.each([
    ['EXPERIENCE', 5, '2 of 5 left'],
    ['EXPERIENCE', 0, ''],
    ['EXPERIENCE', -1, ''],
    ['PRODUCT', 5, ''],
  ])('says what is left: %s, %i asked for', (type, numRequested, text) => {
    expect(remainingText({ type, numRequested, numRemaining: 2 })).toBe(text)
  })

  it.each([
    ['abcde', 'abcde'],
    ['abcdef', 'abcde...'],
    [null, ''],
    [7, ''],
  ])('shortens %s to five letters', (text, shown) => expect(shortened(text, 5)).toBe(shown))
})

// Neighbouring widths such as 992 and 991 lie on either side of a limit, so a comparison off by
// one point fails.
it.each([
  [1300, 5],
  [1200, 4],
  [992, 4],
  [991, 3],
  [651, 3],
  [650, 1],
])('a window of %i points has %i cards a page', (width, count) => expect(cardsToShow(width)).toBe(count))

// With 2 items and 5 places, 5 - 2 - 1 = 2 cards for adding are followed by one for creating. With
// 4 items no place is left for that pair, so a single add card fills the page. With 5 or more it
// is inserted after the fourth, which pushes the fifth item to the next page.
it.each([
  [0, 5, [['add', 'add', 'add', 'add', 'create']]],
  [2, 5, [[1, 2, 'add', 'add', 'create']]],
  [4, 5, [[1, 2, 3, 4, 'add']]],
  [5, 5, [[1, 2, 3, 4, 'add'], [5]]],
  [
    7,
    5,
    [
      [1, 2, 3, 4, 'add'],
      [5, 6, 7],
    ],
  ],
  [0, 1, [['add']]],
  [3, 1, [[1], [2], [3], ['add']]],
])('%i items, %i a page, leave room to add more', (count, pageSize, pages) => {
  const items = numbers(count).map((id) => ({ id }) as RegistryItem)
  const shown = inPages(registryCards(items, pageSize), pageSize)
  const names = { 'add-item-card': 'add', 'create-item-gift': 'create' }
  expect(
    shown.map((page) =>
      page.map((card) => (card.card_type === 'item' ? card.item.id : names[card.card_type])),
    ),
  ).toEqual(pages)
})

// In a list of 10 the window keeps its width and is pushed inwards at the ends, so dot 9 is shown
// with a centre of 6.
it.each([
  [0, 10, { start: 0, end: 6, centre: 3 }],
  [5, 10, { start: 2, end: 8, centre: 5 }],
  [9, 10, { start: 3, end: 9, centre: 6 }],
  [3, 4, { start: 0, end: 3, centre: 1 }],
])('dot %i of %i has its neighbours around it', (current, count, shown) => {
  expect(dotWindow(current, count)).toEqual(shown)
})

describe('suggestions', () => {
  const US = { countrycode: 'US', currencycode: 'USD' }
  const UK = { countrycode: 'GB', currencycode: 'GBP' }
  const sample = (id: number, fields: Partial<SampleItem> = {}): SampleItem => ({ id, name: `Gift ${id}`, type: 'EXPERIENCE', image_uri: null, orderid: id, product_id: 70, sku: null, ...fields }) // prettier-ignore
  const listed = (fields: object) => ({ name: '', product: null, deleted_during_setup: false, ...fields }) as RegistryItem // prettier-ignore
  const brand = (id: number, fields: Partial<PromoGiftCard> = {}): PromoGiftCard => ({ id, name: '', brand: { brand: `B${id}`, displayname: `Brand ${id}`, friendlyname: '', brand_group: `G${id}` }, gcbrand_id: id, image_src: '', promo_position: 0, ...fields }) // prettier-ignore
  const names = (cards: SuggestionCard[]) => cards.map(({ name }) => name)

  it('starts the popular ones with what the couple has, and stops at 16', () => {
    const samples = numbers(20).map((id) => sample(id, id === 20 ? { type: 'PRODUCT', product_id: 9 } : {}))
    // The popular list still counts a gift deleted during the set-up as added, unlike moreGifts,
    // where the same mark makes it available again.
    const removedInSetup = listed({ name: 'Gift 18', deleted_during_setup: true })
    const cards = popularCards(samples, [removedInSetup, listed({ product: { id: 9 } })], US)
    expect(cards).toHaveLength(16)
    expect(names(cards).slice(0, 3)).toEqual(['Gift 18', 'Gift 20', 'Gift 1'])
    expect(cards.filter(({ added }) => added)).toHaveLength(2)
    expect(names(popularCards(samples, [], UK))).not.toContain('Gift 20')
    expect(popularCards([sample(1, { type: 'PRODUCT' })], [], UK)).toEqual([])
  })

  it('omits registered and promoted gifts from the suggestions', () => {
    const brands = [brand(1, { promo_position: 2 }), brand(2, { promo_position: 1 }), brand(3)]
    const samples = [
      sample(1),
      sample(2),
      sample(3),
      sample(4, { type: 'PRODUCT', sku: 'B3' }),
      sample(5, { type: 'PRODUCT', sku: 'OTHER', product_id: 5 }),
    ]
    const items = [
      listed({ name: 'Gift 1' }),
      listed({ name: 'Gift 2', deleted_during_setup: true }),
      listed({ product: { id: 30, brand_group: null, sku_group: 'G3' } }),
    ]
    const { promoItems, organicItems } = moreGifts(brands, samples, items, US)
    expect(names(promoItems)).toEqual(['Brand 2', 'Brand 1'])
    // Gift 4 is missing because its sku B3 is a promoted brand, even though that brand itself is
    // left out as already registered.
    expect(names(organicItems)).toEqual(['Gift 2', 'Gift 3', 'Gift 5'])
    expect(names(moreGifts(brands, samples, items, UK).organicItems)).toEqual(['Gift 2', 'Gift 3'])
  })

  // Six brands and three others need two pages of 5. The first takes four brands and s1, the
  // second the remaining two brands, s2 and s3, and an empty place shown as +.
  it.each([
    [6, 3, 5, ['b1 b2 b3 b4 s1', 'b5 b6 s2 s3 +']],
    [10, 0, 5, ['b1 b2 b3 b4 +', 'b5 b6 b7 b8 +']],
    [0, 0, 5, ['+ + + + +']],
    [4, 4, 4, ['b1 b2 b3 b4', 's1 s2 s3 s4']],
    [1, 3, 3, ['b1 s1 s2', 's3 + +']],
  ])('%i brands and %i others, %i a page', (brands, others, size, pages) => {
    const cards = (letter: string, count: number) => numbers(count).map((id) => ({ name: letter + id }) as SuggestionCard) // prettier-ignore
    const gifts = { promoItems: cards('b', brands), organicItems: cards('s', others) }
    const shown = generatePages(gifts, size).map((page) => page.map((card) => card?.name ?? '+').join(' '))
    expect(shown).toEqual(pages)
  })
})
