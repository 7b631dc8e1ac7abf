/*
 * Checks which suggestions the cart offers and at what price. The first table runs getUpsellItems
 * under different session values and compares just the prices, in order; the second passes single
 * items to getMinAmountPrice. Both build their items with one small factory, whose defaults
 * describe an experience that is still available.
 */
import { expect, it } from 'vitest'
import { setSession } from '@tests/support/areas/shop'
import type { RegistryItem } from '@/shell/records/items'
import { getMinAmountPrice, getUpsellItems } from './upsellItems'

const item = (fields: object) =>
  ({ type: 'EXPERIENCE', numRequested: 1, numRemaining: 1, ...fields }) as RegistryItem
const fixed = (...values: number[]) => ({ price_type: 'FIXED', fixed: values.map((value) => ({ value })) })
const anyAmount = item({ numRequested: -1, numRemaining: -1 })
const wallet = { user: { payment_type: { online_payment_type: 'BALANCE' } } }
/**
 * Of these, 100, 40 and the product at 60 can be suggested: id 7 counts as in the cart, the item
 * at 2 has none remaining, and the one at 3 fails hasCard.
 */
const mixed = [
  anyAmount,
  item({ price: 100 }),
  item({ price: 40 }),
  item({ price: 1, id: 7 }),
  item({ price: 2, numRemaining: 0 }),
  item({ price: 3, product: { product_type: 'TARGET_EXPERIENCE' } }),
  item({ type: 'PRODUCT', product: fixed(60) }),
]

// Free amounts are rounded to steps of 5: a minimum of 15 times 7.5 is 112.5, which becomes 115.
it.each([
  [{}, mixed, [40, 100, 50, 75]],
  [wallet, mixed, [60, 40, 100, 50]],
  [{ minimum_amount: 15 }, [anyAmount], [75, 115, 150, 225]],
  [{ minimum_amount: 1 }, [anyAmount], [5, 10, 10, 15]],
  [{}, [item({ price: 0 }), item({ price: null })], [50, 50]],
  [{ isUsUsd: false }, mixed, []],
  [{ show_upsell_items_in_cart: false }, mixed, []],
])('chooses the suggestions for %j (%#)', (session, items, prices) => {
  setSession({ isUsUsd: true, show_upsell_items_in_cart: true, ...session })
  expect(getUpsellItems(items, (id) => id === 7).map(({ price }) => price)).toEqual(prices)
})

it.each([
  [{ product: { price_type: 'RANGE', range: [{ start: 25, end: 500 }] } }, 50],
  [{ product: { price_type: 'RANGE', range: [{ start: 5, end: 30 }] } }, 30],
  [{ product: { price_type: 'RANGE', range: [] } }, 50],
  [{ product: fixed(25, 75, 100) }, 75],
  [{ product: fixed(10, 25) }, 25],
  [{ product: { price_type: 'MIN_MAX' }, min_price: 20, max_price: 40 }, 40],
  [{ product: { price_type: 'MIN_MAX' }, min_price: 60, max_price: 200 }, 60],
])('suggests of %j the amount %i', (fields, amount) => {
  expect(getMinAmountPrice(item(fields))).toBe(amount)
})
