import { defineRecord, flag, list, number } from '../guards/defineRecord'
import {
  ifUsable,
  isCode,
  isNumber,
  isNumberOrNull,
  isText,
  isTextOrNull,
  listOf,
  nullable,
  optional,
  shape,
  shownListOf,
  where,
  type Checked,
} from '../guards/shape'

const isCategory = where(shape({ id: isNumber, name: isText }), ({ name }) => name !== '')
export type DisplayCategory = Checked<typeof isCategory>
export type ProductCategory = Checked<typeof isCategory>

/** A brand that the balance can be redeemed for. Amounts are in whole dollars. */
export const isGiftCardProduct = shape({
  id: isNumber,
  /** Upper case. */
  brand: isText,
  friendlyname: isText,
  /** Markup. */
  description: isTextOrNull,
  /** Name of the card picture's file. */
  faceplate_link: isTextOrNull,
  images: shownListOf(shape({ uri: isCode })),
  /** "RANGE", "FIXED" or "MIN_MAX". */
  price_type: isText,
  range: optional(nullable(listOf(shape({ start: isNumber, end: isNumber })))),
  fixed: optional(nullable(listOf(shape({ value: isNumber })))),
  min: optional(isNumberOrNull),
  max: optional(isNumberOrNull),
  display_category: ifUsable(listOf(isNumber)),
  product_categories: shownListOf(isCategory),
  sku_group: isTextOrNull,
  product_name: isTextOrNull,
})
export type GiftCardProduct = Checked<typeof isGiftCardProduct>

/** The brands that the balance can be redeemed for, and the current limits. */
export const giftCardCatalogue = defineRecord({
  // A brand without a code cannot be chosen.
  products: list(where(isGiftCardProduct, ({ brand }) => brand !== '')),
  display_categories: list(isCategory),
  product_categories: list(isCategory),
  /** In dollars. */
  available_balance: number,
  daily_max_reached: flag,
  /** Whether a payout to PayPal or Venmo is in progress. */
  have_active_masspayout: flag,
})
