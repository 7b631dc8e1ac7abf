import type { RegistryItem } from './items'

/** A gift that the couple has received. */
export interface PurchasedGift {
  id: number
  /** The registry item it was given toward. */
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

interface BrandCategory {
  id: number
  name: string
}

export type DisplayCategory = BrandCategory
export type ProductCategory = BrandCategory

/** A brand that the balance can be redeemed for. Amounts are in whole dollars. */
export interface GiftCardProduct {
  id: number
  /** Upper case. */
  brand: string
  friendlyname: string
  /** Markup. */
  description: string | null
  /** Name of the card picture's file. */
  faceplate_link: string | null
  images: { uri: string }[]
  /** "RANGE", "FIXED" or "MIN_MAX". */
  price_type: string
  range?: { start: number; end: number }[] | null
  fixed?: { value: number }[] | null
  min?: number | null
  max?: number | null
  display_category?: number[] | null
  product_categories: ProductCategory[]
  sku_group: string | null
  product_name: string | null
}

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
