import {
  ifUsable,
  isBoolean,
  isNumber,
  isNumberOrNull,
  isText,
  isTextOrNull,
  optional,
  shape,
  type Checked,
} from '../guards/shape'
import { isGiftCardProduct } from './giftCards'

// Payouts go by these amounts, so an offer without one of them is refused.

/** A brand, with the available balance. */
export const isCardOffer = shape({ product: isGiftCardProduct, balance: isNumberOrNull })

/** The terms of a payout to PayPal or Venmo. */
export const isMassPayOffer = shape({
  giftcard: shape({
    friendlyname: isText,
    faceplate_link: isText,
    min: isNumber,
    max: isNumber,
    /** Gift cards have a list under this name instead. */
    range: optional(
      ifUsable(shape({ NEXT_DAY: ifUsable(shape({ MIN: isNumberOrNull, MAX: isNumberOrNull })) })),
    ),
  }),
  /** In percent. */
  payout_fee: isNumber,
  available_balance: isNumber,
  has_active_payout_request: isBoolean,
  lifetime_reached: isBoolean,
})
export type MassPayOffer = Checked<typeof isMassPayOffer>

/** The terms of a payout to a prepaid card. */
export const isDebitCardOffer = shape({
  giftcard: shape({ min: isNumber, max: isNumber }),
  available_balance: isNumber,
  img_url: isTextOrNull,
  daily_max_reached: isBoolean,
})

/** The customer to whom an Amazon gift card is credited. */
export interface AmazonAccountData {
  account_id: string
  account_type: number
  email: string
}

export interface RedeemRequest {
  brand: string
  amount: number
  wv_tip_amount: number
  data: AmazonAccountData | Record<string, never>
}

export interface OneGiftRedeemRequest {
  /** The id of the gift. */
  pid: number
  data?: AmazonAccountData
}

export interface MassPayPayoutRequest {
  /** The PayPal address, or the Venmo name without "@". */
  reciver_info: string
  /** Without the tip. */
  requested_amount: number
  fee_amount: number
  payout_amount: number
  wv_tip_amount: number
}

export interface DebitCardRedeemRequest {
  amount: number
  acknowledgement: boolean
  wvTipAmount: number
}
