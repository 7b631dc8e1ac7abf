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

/** One request for money, as the couple has confirmed it. */
export interface PayoutOrder {
  readonly path: string
  readonly body: object
  /** Names it where its own screen no longer can: "$50.00 to PayPal". */
  readonly summary: string
  /** A gift card code has to be made first: it is paid only once its status says so. */
  readonly awaitsCode?: boolean
}

const REDEMPTIONS = '/users/redemptions'

const order = (path: string, body: object, amount: number, target: string, awaitsCode = false): PayoutOrder =>
  Object.freeze({
    path,
    body: JSON.parse(JSON.stringify(body)) as object,
    summary: `${currency(amount)} to ${target}`,
    awaitsCode,
  })

/** Each takes a copy, so nothing that is typed afterwards gets into the request. */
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
