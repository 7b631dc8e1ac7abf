import {
  ifUsable,
  isAnything,
  isBoolean,
  isNumber,
  isNumberOrNull,
  isId,
  isText,
  isTextOrNull,
  listOf,
  nullable,
  optional,
  orElse,
  shape,
  where,
  type Checked,
} from '../guards/shape'
import { isPrice, isRegistryItem } from './items'

/** A gift that the couple has received. */
export const isGift = shape({
  id: isNumber,
  /** The registry item that was given. */
  item: ifUsable(isRegistryItem),
  itemname: isText,
  /** For one unit, in the gift's currency. */
  itemprice: isPrice,
  number: orElse(isNumber, 1),
  /** The currency's id. */
  currency: nullable(isId),
  /** The giver. */
  name: isText,
  purchased: isText,
  /** How the guest paid. */
  payment: ifUsable(isNumber, 0),
  /** The couple recorded the gift itself. */
  usercreated: isBoolean,
  /** "UNPROCESSED", "CLAIMED" or "TRANSFERRED"; empty for a gift without a fund state. */
  fund_status: isTextOrNull,
  order: nullable(shape({ status: isTextOrNull })),
  /** A gift card that can only be redeemed as that card. */
  is_for_1to1_redemption: isBoolean,
  /** False until the couple has looked at the gift. */
  opened: isAnything,
  denominations: ifUsable(listOf(isNumber)),
})
export type PurchasedGift = Checked<typeof isGift>

/** What has neither a name nor a price is no gift. */
export const isKnownGift = where(isGift, ({ itemname, itemprice }) => itemname !== '' || itemprice !== null)

export const isBalanceAccount = shape({
  balance: isNumberOrNull,
})
export type BalanceAccount = Checked<typeof isBalanceAccount>

/** A redemption of the balance. */
export const isRedemption = shape({
  id: isNumber,
  /** "PENDING", "REQUESTED", "PROCESSED", "FAILED" or "REFUNDED". */
  status: isText,
  brand: isText,
  redemption_value: isNumberOrNull,
  /** The `send_key` of its request; `null` if there was none. */
  send_key: optional(isTextOrNull),
})
export type ItemRedemption = Checked<typeof isRedemption>
