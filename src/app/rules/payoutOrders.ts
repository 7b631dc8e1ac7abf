import { newSendKey } from '@/shell/changes/sendKey'
import { currency } from '@/shell/money'
import type { ItemRedemption, PurchasedGift } from '@/shell/records/gifts'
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
  /** The payout as the history lists it. */
  readonly entry: Readonly<Pick<ItemRedemption, 'brand' | 'redemption_value'>>
  /** The payout in words, for notes on other screens: "$50.00 to PayPal". */
  readonly summary: string
  /** A gift card code has to be created first, so the payout counts as made only once its status says so. */
  readonly awaitsCode: boolean
}

const REDEMPTIONS = '/users/redemptions'

/** Copies the values, so that later changes of the form do not affect the request. */
function order(
  path: string,
  request: object,
  brand: string,
  amount: number | null,
  target: string,
  awaitsCode = false,
): PayoutOrder {
  const copy = JSON.parse(JSON.stringify(request)) as object
  return Object.freeze({
    path,
    body: { ...copy, send_key: newSendKey() },
    entry: { brand, redemption_value: amount },
    summary: amount === null ? target : `${currency(amount)} to ${target}`,
    awaitsCode,
  })
}

export const payoutOrders = {
  giftCard(request: RedeemRequest, brandName: string) {
    const { brand, amount, data } = request
    return order(`${REDEMPTIONS}/redeem`, request, brand, amount, brandName, !('account_id' in data))
  },

  oneGift({ id, item, itemprice, itemname }: PurchasedGift, data?: AmazonAccountData): PayoutOrder {
    const request: OneGiftRedeemRequest = { pid: id, data }
    const brand = item?.product?.brand ?? ''
    const path = `${REDEMPTIONS}/gift-card-redeem`
    return order(path, request, brand, itemprice, itemname, !data)
  },

  massPay(isPayPal: boolean, request: MassPayPayoutRequest) {
    const [type, brand, target] = isPayPal
      ? [PAYPAL, PAYPAL, 'PayPal']
      : ['VENMOHANDLE-REDEEM', VENMO, 'Venmo']
    return order(`/users/mass-pay-redeem/${type}`, request, brand, request.requested_amount, target)
  },

  prepaidCard: (request: DebitCardRedeemRequest) =>
    order(`${REDEMPTIONS}/debit-card-redeem`, request, PREPAID_CARD, request.amount, 'a Prepaid Mastercard'),

  tip: (brand: string, amount: number) =>
    order(`${REDEMPTIONS}/wishvale-gives-redeem`, { brand, amount }, brand, amount, 'Wishvale Gives'),
}
