import { newSendKey } from '@/shell/changes/sendKey'
import { currency } from '@/shell/money'
import type { PurchasedGift } from '@/shell/records/gifts'
import type {
  AmazonAccountData,
  DebitCardRedeemRequest,
  MassPayPayoutRequest,
  OneGiftRedeemRequest,
  RedeemRequest,
} from '@/shell/records/payouts'

export const PAYPAL = 'PAYPAL-REDEEM'
export const VENMO = 'VENMO-REDEEM'
export const PREPAID_CARD = 'REWARD-PASS-OPEN-LOOP-MASTERCARD-US'
export const AMAZON = 'AMAZON'

/** A request for a payout, as the couple has confirmed it. */
export interface PayoutOrder {
  readonly path: string
  readonly body: { readonly send_key: string }
  /** Identifies the same payout in every attempt. */
  readonly content: string
  /** The payout in words, for notes on other screens: "$50.00 to PayPal". */
  readonly summary: string
  /** A gift card code has to be created first, so the payout counts as made only once its status says so. */
  readonly awaitsCode?: boolean
}

const REDEMPTIONS = '/users/redemptions'

/** Copies the values, so that later changes of the form do not affect the request. */
function order(
  path: string,
  request: object,
  amount: number | null,
  target: string,
  awaitsCode = false,
): PayoutOrder {
  const content = JSON.stringify([path, request])
  const [, copy] = JSON.parse(content) as [string, object]
  return Object.freeze({
    path,
    body: { ...copy, send_key: newSendKey() },
    content,
    summary: amount === null ? target : `${currency(amount)} to ${target}`,
    awaitsCode,
  })
}

export const payoutOrders = {
  giftCard: (request: RedeemRequest, brandName: string) =>
    order(`${REDEMPTIONS}/redeem`, request, request.amount, brandName, !('account_id' in request.data)),

  oneGift({ id, itemprice, itemname }: PurchasedGift, data?: AmazonAccountData) {
    const request: OneGiftRedeemRequest = { pid: id, data }
    return order(`${REDEMPTIONS}/gift-card-redeem`, request, itemprice, itemname, !data)
  },

  massPay(isPayPal: boolean, request: MassPayPayoutRequest) {
    const [type, target] = isPayPal ? [PAYPAL, 'PayPal'] : ['VENMOHANDLE-REDEEM', 'Venmo']
    return order(`/users/mass-pay-redeem/${type}`, request, request.requested_amount, target)
  },

  prepaidCard: (request: DebitCardRedeemRequest) =>
    order(`${REDEMPTIONS}/debit-card-redeem`, request, request.amount, 'a Prepaid Mastercard'),

  tip: (brand: string, amount: number) =>
    order(`${REDEMPTIONS}/wishvale-gives-redeem`, { brand, amount }, amount, 'Wishvale Gives'),
}
