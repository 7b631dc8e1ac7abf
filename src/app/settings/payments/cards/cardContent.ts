/*
 * Puts together what the card of an online payment type shows. `cardContent` picks icon, title and
 * speed by type, and `feeOf` takes the fee from the currency's record. Both PayPal branches share
 * `payPal` and differ in their fee fields and the asterisk. A type without a case of its own gets
 * the PayPal card as well.
 */
import type { Component } from 'vue'
import IconLandmark from '~icons/lucide/landmark'
import { PAYMENT_TYPE_BALANCE, PAYMENT_TYPE_PAYPAL, PAYMENT_TYPE_STRIPE } from '@/shell/appConstants'
import BrandMark from '@/shell/cover/BrandMark.vue'
import { flatFee } from '@/shell/money'
import type { Currency } from '@/shell/records/payments'
import PayPalMark from '../payPal/PayPalMark.vue'

export interface CardContent {
  icon: Component
  title: string
  speed: string
  /** The fee for each gift. */
  fee?: { percent: number; more: string }
}

const payPal = { icon: PayPalMark, title: 'My PayPal Account', speed: 'Instant deposits' }

/** The name, the speed and the fee of an online payment type, for the registry's currency. */
export function cardContent(type: string, currency: Currency, isInternational: boolean): CardContent {
  // A percentage of null or 0 leaves `fee` out, even if there is a flat amount. 2.9 and 0.30 in
  // dollars give `percent` 2.9 and `more` '+ $0.30'.
  const feeOf = (percent?: number | null, flat?: number | string | null, note = '') =>
    percent ? { fee: { percent, more: flat ? `+ ${flatFee(flat, currency.symbol)}${note}` : note } } : {}
  switch (type) {
    case PAYMENT_TYPE_BALANCE:
      return {
        icon: BrandMark,
        title: 'Wishvale Wallet',
        speed: 'Fee-free and flexible options',
        fee: { percent: 0, more: 'options' },
      }
    case PAYMENT_TYPE_STRIPE:
      return {
        icon: IconLandmark,
        title: 'My Bank Account',
        speed: isInternational ? 'Deposits within 5 business days' : '2-5 day deposits',
        ...feeOf(currency.stripe_percent_fee, currency.stripe_flat_fee),
      }
    case PAYMENT_TYPE_PAYPAL:
      return { ...payPal, ...feeOf(currency.pppercentfee, currency.ppflatfee) }
    default:
      return { ...payPal, ...feeOf(currency.ppcp_percent_fee, currency.ppcp_flat_fee, '*') }
  }
}
