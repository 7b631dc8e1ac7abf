import { PAYMENT_WEPAY_CLEAR } from '@/shell/appConstants'
import type { PurchasedGift } from '@/shell/records/gifts'

type Paid = Pick<PurchasedGift, 'payment' | 'usercreated'>

const paymentCodes = {
  offline: [1, 4],
  paypal: [2, 5, 11],
  custom: [3],
  giftcard: [6, 8, 9],
  wepay: [7, PAYMENT_WEPAY_CLEAR],
}

/** The kind of payment, for its badge; `undefined` if there is none. */
export function classForPaymentType({ payment, usercreated }: Paid): string | undefined {
  if (usercreated) return 'offline'
  return Object.entries(paymentCodes).find(([, codes]) => codes.includes(payment))?.[0]
}

export function textForPaymentType(gift: Paid, customTitle: string | null): string {
  const family = classForPaymentType(gift)
  return (family === 'custom' ? customTitle : family) ?? ''
}

/**
 * A link within the page. It uses the router, because in the app a plain fragment would be the path of another
 * screen.
 */
export const toFragment = (hash: string) =>
  ({ to: { hash }, replace: true, ariaCurrentValue: 'false' }) as const
