import type { GiftCardProduct } from './giftCards'

type Numeric = number | string

/** A brand, with the available balance. */
export interface CardOffer {
  product: GiftCardProduct
  balance: Numeric | null
}

/** The terms of a payout to PayPal or Venmo. */
export interface MassPayOffer {
  giftcard: {
    friendlyname: string
    faceplate_link: string
    min: Numeric
    max: Numeric
    /** Gift cards have a list under this name instead. */
    range?: { NEXT_DAY?: { MIN?: Numeric | null; MAX?: Numeric | null } | null } | null
  }
  /** In percent. */
  payout_fee: Numeric
  available_balance: Numeric
  has_active_payout_request?: unknown
  lifetime_reached?: unknown
}

/** The terms of a payout to a prepaid card. */
export interface DebitCardOffer {
  giftcard: { min: Numeric; max: Numeric }
  available_balance: Numeric
  img_url: string | null
  daily_max_reached?: unknown
}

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
