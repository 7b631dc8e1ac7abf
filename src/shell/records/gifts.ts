import { defineRecord, flag, list, number } from '../guards/defineRecord'
import { isNumber, isText, isTextOrNull, listOf, nullable, shape, type Checked } from '../guards/shape'
import type { RegistryItem } from './items'

/** A gift that the couple has received. */
export interface PurchasedGift {
  id: number
  /** The registry item that was given. */
  item: RegistryItem | null
  itemname: string
  /** For one unit, in the gift's currency. */
  itemprice: number
  number: number
  /** The currency's id. */
  currency: number | string | null
  /** The giver. */
  name: string
  purchased: string
  /** How the guest paid. */
  payment: number
  /** The couple recorded the gift itself. */
  usercreated: unknown
  /** "UNPROCESSED", "CLAIMED" or "TRANSFERRED"; empty for a gift without a fund state. */
  fund_status: string | null
  order: { status?: string | null } | null
  /** A gift card that can only be redeemed as that card. */
  is_for_1to1_redemption: unknown
  /** False until the couple has looked at the gift. */
  opened?: unknown
  denominations: (number | string)[] | null
}

export interface BalanceAccount {
  balance: number | string | null
}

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
  range: nullable(listOf(shape({ start: isNumber, end: isNumber }))),
  fixed: nullable(listOf(shape({ value: isNumber }))),
  min: nullable(isNumber),
  max: nullable(isNumber),
  display_category: nullable(listOf(isNumber)),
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
export interface ItemRedemption {
  id: number
  /** "PENDING", "REQUESTED", "PROCESSED", "FAILED" or "REFUNDED". */
  status: string
  brand: string
  redemption_value: number
  /** The `send_key` of its request; `null` if there was none. */
  send_key?: string | null
}
