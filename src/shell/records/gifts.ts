import { defineRecord, flag, list, number } from '../guards/defineRecord'
import {
  isAnything,
  isNumber,
  isNumberOrNull,
  isNumberOrText,
  isNumeric,
  isText,
  isTextOrNull,
  listOf,
  nullable,
  optional,
  partlyChecked,
  shape,
  type Checked,
} from '../guards/shape'
import type { RegistryItem } from './items'

/** A gift that the couple has received. */
export const isGift = shape({
  id: isNumber,
  /** The registry item that was given. */
  item: nullable(partlyChecked<RegistryItem>({ id: isNumber })),
  itemname: isText,
  /** For one unit, in the gift's currency. */
  itemprice: isNumber,
  number: isNumber,
  /** The currency's id. */
  currency: nullable(isNumberOrText),
  /** The giver. */
  name: isText,
  purchased: isText,
  /** How the guest paid. */
  payment: isNumber,
  /** The couple recorded the gift itself. */
  usercreated: isAnything,
  /** "UNPROCESSED", "CLAIMED" or "TRANSFERRED"; empty for a gift without a fund state. */
  fund_status: isTextOrNull,
  order: nullable(shape<{ status?: string | null }>({ status: isTextOrNull })),
  /** A gift card that can only be redeemed as that card. */
  is_for_1to1_redemption: isAnything,
  /** False until the couple has looked at the gift. */
  opened: isAnything,
  denominations: nullable(listOf(isNumeric)),
})
export type PurchasedGift = Checked<typeof isGift>

export const isBalanceAccount = shape({
  balance: nullable(isNumeric),
})
export type BalanceAccount = Checked<typeof isBalanceAccount>

const isCategory = shape({ id: isNumber, name: isText })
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
  images: listOf(shape({ uri: isText })),
  /** "RANGE", "FIXED" or "MIN_MAX". */
  price_type: isText,
  range: optional(nullable(listOf(shape({ start: isNumber, end: isNumber })))),
  fixed: optional(nullable(listOf(shape({ value: isNumber })))),
  min: optional(isNumberOrNull),
  max: optional(isNumberOrNull),
  display_category: optional(nullable(listOf(isNumber))),
  product_categories: listOf(isCategory),
  sku_group: isTextOrNull,
  product_name: isTextOrNull,
})
export type GiftCardProduct = Checked<typeof isGiftCardProduct>

/** The brands that the balance can be redeemed for, and the current limits. */
export const giftCardCatalogue = defineRecord({
  products: list(isGiftCardProduct),
  display_categories: list(isCategory),
  product_categories: list(isCategory),
  /** In dollars. */
  available_balance: number,
  daily_max_reached: flag,
  /** Whether a payout to PayPal or Venmo is in progress. */
  have_active_masspayout: flag,
})

/** A redemption of the balance. */
export const isRedemption = shape({
  id: isNumber,
  /** "PENDING", "REQUESTED", "PROCESSED", "FAILED" or "REFUNDED". */
  status: isText,
  brand: isText,
  redemption_value: isNumber,
  /** The `send_key` of its request; `null` if there was none. */
  send_key: optional(isTextOrNull),
})
export type ItemRedemption = Checked<typeof isRedemption>
