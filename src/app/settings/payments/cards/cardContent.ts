import type { Component } from 'vue'
import IconLandmark from '~icons/lucide/landmark'
import { PAYMENT_TYPE_BALANCE, PAYMENT_TYPE_PAYPAL, PAYMENT_TYPE_STRIPE } from '@/shell/appConstants'
import BrandMark from '@/shell/cover/BrandMark.vue'
import { currency as money } from '@/shell/money'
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
  const { symbol } = currency
  const flatFee = (amount: number | string | null) => `+ ${money(Number(amount), symbol)}`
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
        fee: { percent: currency.stripe_percent_fee, more: flatFee(currency.stripe_flat_fee) },
      }
    case PAYMENT_TYPE_PAYPAL: {
      const percent = Number(currency.pppercentfee)
      return percent ? { ...payPal, fee: { percent, more: flatFee(currency.ppflatfee) } } : payPal
    }
    default:
      return {
        ...payPal,
        fee: {
          percent: Number(currency.ppcp_percent_fee),
          more: `${flatFee(currency.ppcp_flat_fee)}*`,
        },
      }
  }
}
