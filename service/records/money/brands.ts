/*
 * Holds the catalogue of what a balance can be redeemed for: payouts, gift cards and a donation.
 * `brand` completes each short entry with defaults, so an entry names only what differs. The shops
 * form a list of their own, which is also included in the full one.
 */
import type { DisplayCategory, GiftCardProduct, ProductCategory } from '@/shell/records/giftCards'

const TRAVEL = 1
const HOME = 2
/**
 * Has no display category, so a brand that is only for dining gets an empty `display_category` but
 * is still listed under its product category.
 */
const DINING = 3

export const displayCategories: DisplayCategory[] = [
  { id: TRAVEL, name: 'For the honeymoon' },
  { id: HOME, name: 'For your home' },
]

export const productCategories: ProductCategory[] = [
  { id: TRAVEL, name: 'Travel' },
  { id: HOME, name: 'Home' },
  { id: DINING, name: 'Dining' },
]

/**
 * These three fields are required because the defaults for picture, description, product name and
 * SKU group are built from them.
 */
type Brand = Partial<GiftCardProduct> & Pick<GiftCardProduct, 'id' | 'brand' | 'friendlyname'>

function brand(given: Brand, ...categories: number[]): GiftCardProduct {
  const picture = `giftcard-${given.id}.jpg`
  // `given` is spread last and replaces any default. This includes fields set to `undefined`: a
  // brand with fixed values must pass `range: undefined`, or it would keep the range of 10 to
  // 1000.
  return {
    description: `<p>Redeem your ${given.friendlyname} gift card online. It never loses its value.</p>`,
    faceplate_link: picture,
    images: [{ uri: `/_assets/images/products/${picture}` }],
    price_type: 'RANGE',
    range: [{ start: 10, end: 1000 }],
    display_category: categories.filter((id) => displayCategories.some((category) => category.id === id)),
    product_categories: productCategories.filter(({ id }) => categories.includes(id)),
    sku_group: given.brand,
    product_name: given.friendlyname,
    ...given,
  }
}

/** The shops whose gift cards are available. */
export const giftCardBrands: GiftCardProduct[] = [
  brand({ id: 301, brand: 'CEDARCLAY', friendlyname: 'Cedar & Clay' }, HOME),
  brand(
    { id: 302, brand: 'HARBOURAIR', friendlyname: 'Harbour Air', range: [{ start: 50, end: 2000 }] },
    TRAVEL,
  ),
  brand({ id: 303, brand: 'FERNHOTELS', friendlyname: 'Fern Hotels' }, TRAVEL),
  brand({ id: 304, brand: 'SALTANDOLIVE', friendlyname: 'Salt & Olive' }, DINING),
  brand(
    {
      id: 305,
      brand: 'TRAILHEAD',
      friendlyname: 'Trailhead Outfitters',
      price_type: 'FIXED',
      range: undefined,
      fixed: [25, 50, 100, 250].map((value) => ({ value })),
    },
    TRAVEL,
  ),
  brand({ id: 306, brand: 'PAPERMOON', friendlyname: 'Paper Moon Books' }, HOME),
  brand({ id: 307, brand: 'LITTLEFOX', friendlyname: 'Little Fox Home' }, HOME),
  brand({ id: 308, brand: 'BLUEBIRD', friendlyname: 'Bluebird Rail' }, TRAVEL),
]

/**
 * Removes the default range in favour of `min` and `max`. Limits written after the spread replace
 * these, as for the prepaid card with 10 to 1000.
 */
const payout = { price_type: 'MIN_MAX', range: undefined, min: 25, max: 1500 }

/** Everything that the balance can be redeemed for. */
export const brands: GiftCardProduct[] = [
  brand({ id: 201, brand: 'PAYPAL-REDEEM', friendlyname: 'PayPal', ...payout }),
  brand({ id: 202, brand: 'VENMO-REDEEM', friendlyname: 'Venmo', ...payout }),
  brand({
    id: 203,
    brand: 'REWARD-PASS-OPEN-LOOP-MASTERCARD-US',
    friendlyname: 'Virtual Prepaid Mastercard',
    ...payout,
    min: 10,
    max: 1000,
  }),
  brand({ id: 204, brand: 'AMAZON', friendlyname: 'Amazon', range: [{ start: 1, end: 2000 }] }, HOME),
  ...giftCardBrands,
  brand({
    id: 205,
    brand: 'WISHVALE-GIVES',
    friendlyname: 'Wishvale Gives',
    description: '<p>Your tip helps to fund honeymoons for couples who otherwise could not afford one.</p>',
    ...payout,
    min: 5,
    max: 500,
  }),
]
