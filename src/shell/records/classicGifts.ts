import { part } from '../guards/defineRecord'
import {
  ifUsable,
  isCode,
  isId,
  isIdOrNull,
  isNumber,
  isSwitch,
  isText,
  isTextOrNull,
  listOf,
  lookupOf,
  optional,
  orElse,
  shape,
  shownListOf,
  where,
  type Checked,
  type CheckedFields,
} from '../guards/shape'

const isGiftItem = shape({
  id: isIdOrNull,
  name: isText,
  price: ifUsable(isNumber),
  /** The quantity. */
  number: ifUsable(isNumber, 1),
  /** URLs of its pictures; empty without one. */
  imgl: isText,
  imgt: isText,
})
export type ReceivedGiftItem = Checked<typeof isGiftItem>

/** 1 is a thank-you e-mail, 2 a greeting from the honeymoon, 3 an update to all followers. */
const isGiftNote = shape({ messageid: isId, type: isNumber })
export type GiftNote = Checked<typeof isGiftNote>

/** An order of a guest, in the format of the classic pages. */
const isGift = shape({
  /** Digits; compared as text. */
  id: isCode,
  items: shownListOf(isGiftItem),
  /** "BALANCE", "EXPERIENCE", "TARGET_EXPERIENCE", "FREE" or another. */
  product_type: isText,
  /** Which payment service took the money, such as "STRIPE_BALANCE". */
  processor: isText,
  /** The couple's name for the payment option. */
  payment: isText,
  /** Of a gift card, else empty. */
  brand: isText,
  /** It contains nothing but gift cards. */
  isGC: isSwitch,
  /** It contains a gift card that can only be redeemed as that card. */
  oneToOne: isSwitch,
  /** In the couple's currency; `null` if the couple has recorded no amount. */
  total: ifUsable(isNumber),
  message: isText,
  /** Empty if unknown. */
  giver: isText,
  email: isText,
  /** In seconds; 0 if unknown. */
  pledged: ifUsable(isNumber, 0),
  /** The guest has promised to pay directly. */
  offline: isSwitch,
  received: isSwitch,
  /** The couple has revealed a pledge, or the code of a gift card. */
  revealed: isSwitch,
  opened: isSwitch,
  /** The couple has marked a thank-you note as sent. */
  thanked: isSwitch,
  notes: shownListOf(isGiftNote),
  /** The couple has recorded the gift itself. */
  usercreated: isSwitch,
})
export type ReceivedGift = Checked<typeof isGift>

/** In the order in which they are shown. What has neither an item nor an amount is no gift. */
export const isGiftList = listOf(where(isGift, ({ items, total }) => items.length > 0 || total !== null))

export const isGifts = shape({
  list: orElse(isGiftList, []),
  /** The list is out of date from the start. */
  needsRefresh: optional(isSwitch),
  note_buttons: optional(shownListOf(shape({ url: isText, title: isText }))),
  /** The redemption history is shown instead of the gifts. */
  showBalance: optional(isSwitch),
})
export type ClassicGifts = Checked<typeof isGifts>

/** A redemption of a balance. */
const isRedeemedItem = shape({
  id: isNumber,
  brand: isText,
  /** "PENDING", "REQUESTED", "PROCESSED", "FAILED" or "REFUNDED". */
  status: isText,
  /** In dollars. */
  redemption_value: ifUsable(isNumber),
  /** In seconds. */
  date: ifUsable(isNumber),
  /** The provider of the gift card. */
  processor: isTextOrNull,
  /** "TARGET" when it came from that balance. */
  account_type: isTextOrNull,
  /** The account that has received an Amazon card or one of the partner airline. */
  data: ifUsable(
    shape({ agcod: optional(ifUsable(shape({ email: isText }))), email: optional(isTextOrNull) }),
  ),
  /** For payouts to PayPal or Venmo. The dates are formatted. */
  paypal_redeem_request: optional(
    ifUsable(
      shape({
        request_requested: optional(isTextOrNull),
        request_processed: optional(isTextOrNull),
        request_email: optional(isTextOrNull),
        request_handle: optional(isTextOrNull),
        request_phone: optional(isTextOrNull),
      }),
    ),
  ),
})
export type RedeemedItem = Checked<typeof isRedeemedItem>

const amount = { check: ifUsable(isNumber), empty: null }
const brandsOnSale = { check: shownListOf(shape({ brand: isText, friendlyname: isText })), empty: [] }

const balance = part({
  /** `null` without such a balance. */
  remaining: part({ wishvale: amount, target: amount }),
  redeemedItems: { check: shownListOf(isRedeemedItem), empty: [] },
  /** The brands for each balance. */
  productLists: part({ wishvale: brandsOnSale, target: brandsOnSale }),
})
export type ClassicBalance = Checked<typeof balance.check>
export type BalanceType = keyof ClassicBalance['remaining']

/** A gift card brand, in the format of the classic pages. */
const isBrand = shape({
  id: isNumber,
  brand: isText,
  friendlyname: isText,
  active: isSwitch,
  /** "BALANCE", "DESIGNATED", "EXPERIENCE" or "TARGET_EXPERIENCE". */
  product_type: isText,
  product_categories: shownListOf(isText),
  category: isText,
  /** An integer as a string. */
  orderid: isText,
  imageid: isIdOrNull,
  /** Name of the card picture's file. */
  faceplate_link: isText,
})
export type ClassicBrand = Checked<typeof isBrand>

/** The fields of the couple's record for the gift screens. */
export const giftUserData = {
  gifts: orElse(isGifts, { list: [] }),
  balance: balance.check,
  all_brands: shownListOf(isBrand),
  /** Paths of uploaded pictures by the id of a brand. */
  product_images: ifUsable(lookupOf(isText), {}),
  /** The server's host, without "https://". */
  apiHost: isText,
  /** The keys for "&k=" and "&h=" in URLs of the web site. */
  token: isText,
}
export type GiftUserData = CheckedFields<typeof giftUserData>
