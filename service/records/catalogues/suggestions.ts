/*
 * Produces gift suggestions from two sources, a fixed list of experiences and the gift card
 * brands, and a separate list of promoted gift cards. Both lists take their card pictures from the
 * same path helper.
 */
import type { PromoGiftCard, SampleItem } from '@/shell/records/items'
import { giftCardBrands } from '../money/brands'

/**
 * The position in this list decides the id and order number, and the seventh entry is the one
 * without a picture. Gift card ids start at 100, so the two ranges stay apart below a hundred
 * experiences.
 */
const experiences = [
  ['Sunset Sail for Two', 'coast-1'],
  ['Hot-Air Balloon Ride', 'mountains-31'],
  ['Couples Massage', 'lake-22'],
  ['Wine Tasting', 'table-32'],
  ['Kayak Tour', 'lake-33'],
  ['Breakfast in Bed', 'table-34'],
  ['Museum Day', 'city-35'],
  ['Scooter Rental', 'city-36'],
  ['Snorkelling Trip', 'coast-23'],
  ['Night at the Theatre', 'city-37'],
  ['Beach Cabana', 'coast-38'],
  ['Train Through the Alps', 'mountains-39'],
  ['Cooking Class', 'table-8'],
] as const

/**
 * The path starts with a slash, so a host put in front of it should not end with one.
 */
const brandPicture = (product: number) => `/_assets/images/products/giftcard-${product}.jpg`

/** Suggested gifts for all couples. Every third one is a gift card. */
export const sampleItems: (SampleItem & { product_id: number })[] = [
  ...experiences.map(([name, scene], index) => ({
    id: index + 1,
    name,
    type: 'EXPERIENCE',
    image_uri: index === 6 ? null : `/_assets/images/items/l/${scene}.jpg`,
    orderid: index * 3 + 1,
    product_id: 70,
    sku: null,
  })),
  ...giftCardBrands.map(({ friendlyname: name, brand: sku, id: product_id }, index) => ({
    id: 100 + index,
    name,
    type: 'PRODUCT',
    image_uri: brandPicture(product_id),
    orderid: index * 3 + 3,
    product_id,
    sku,
  })),
]

/**
 * Takes the first six brands, with ids and positions from 1 to 6. The fourth has an empty name at
 * the top level, while its brand object still carries the display name, so a reader of this list
 * needs to cope with both.
 */
export const promotedBrands = (uploadsHost: string): PromoGiftCard[] =>
  giftCardBrands.slice(0, 6).map(({ friendlyname: name, brand, id: product }, index) => ({
    id: index + 1,
    name: index === 3 ? '' : name,
    brand: { brand, displayname: name, friendlyname: name, brand_group: brand },
    gcbrand_id: product,
    image_src: uploadsHost + brandPicture(product),
    promo_position: index + 1,
  }))
