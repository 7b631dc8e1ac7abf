import { expect, it } from 'vitest'
import { brands } from '@service/records/money/brands'
import type { RegistryItem } from '@/shell/records/items'
import { WV } from '@/shell/session/wv'
import { giftCardHelpers } from './giftCardHelpers'

const fixed = (...values: number[]) => ({ price_type: 'FIXED', fixed: values.map((value) => ({ value })) })
const brand = (code: string) => brands.find(({ brand }) => brand === code)!

it.each([
  [fixed(1, 3, 10, 25, 2000), 10, 25, [10, 25]],
  [{ ...fixed(10, 25), range: [{ start: 20, end: 500 }] }, 20, 500, [25]],
  [fixed(1, 3), 5, 3, []],
  [fixed(2000), 2000, 0, []],
  [{ price_type: 'RANGE', range: [{ start: 1, end: 2000 }] }, 5, 1500, []],
  [{ price_type: 'MIN_MAX', min: 2, max: 4 }, 4, 4, []],
  [{ price_type: 'MIN_MAX', min: 10, max: 3000 }, 10, 1500, []],
  [{ price_type: 'OTHER', min: 10, max: 20 }, 5, 1500, []],
  [undefined, 5, 1500, []],
])('bounds %j', (product, ...expected) => {
  const { getMinAmountPrice, getMaxAmountPrice, denominations } = giftCardHelpers
  expect([getMinAmountPrice(product), getMaxAmountPrice(product), denominations(product)]).toEqual(expected)
})

it('finds a picture for every product', () => {
  Object.assign(WV, { main_url: 'https://main', cdn: 'https://cdn', cdnu: 'https://uploads' })
  const products = [brand('PAYPAL-REDEEM'), brand('AMAZON'), { ...brand('AMAZON'), images: [] }]
  expect(products.map(giftCardHelpers.imageURL)).toEqual([
    'https://main/_assets/images/giftcard/brands/giftcard-201.jpg',
    'https://uploads/_assets/images/products/giftcard-204.jpg',
    'https://cdn/assets/img/items/default.jpg',
  ])
})

it('sets the brands of the registry apart', () => {
  const items = [{ product: null }, { product: { brand_group: 'AMAZON' } }] as RegistryItem[]
  const [selected, others] = giftCardHelpers.partitionBySelectedItems(brands, items)
  expect([selected, others.length]).toEqual([[brand('AMAZON')], brands.length - 1])
})
