import { PAYMENT_TYPE_BALANCE, PAYMENT_TYPE_PAYPAL, PAYMENT_TYPE_STRIPE } from '@/shell/appConstants'
import type { PaymentType } from '@/shell/records/payments'

/** Whether and how a couple can receive gifts, according to its payment settings. */
export const paymentTypeRules = {
  cc_currencies: ['USD', 'CAD', 'GBP', 'AUD', 'EUR', 'NZD', 'SGD', 'HKD', 'MXN'],

  paypalAvailable: (settings: PaymentType) => paymentTypeRules.cc_currencies.includes(settings.currencycode),
  balanceAvailable: (settings: PaymentType) => settings.currencycode === 'USD',
  stripeAvailable: (settings: PaymentType) =>
    settings.currencycode === 'USD' && settings.countrycode === 'US',
  canUseOnlinePayments: (settings: PaymentType) =>
    paymentTypeRules.paypalAvailable(settings) ||
    paymentTypeRules.balanceAvailable(settings) ||
    paymentTypeRules.stripeAvailable(settings),

  paypalEnabled: (settings: PaymentType) => settings.online_payment_type === PAYMENT_TYPE_PAYPAL,
  balanceEnabled: (settings: PaymentType) => settings.online_payment_type === PAYMENT_TYPE_BALANCE,
  stripeEnabled: (settings: PaymentType) => settings.online_payment_type === PAYMENT_TYPE_STRIPE,
  paypalValid: (settings: PaymentType) =>
    paymentTypeRules.paypalEnabled(settings) && settings.paypalconfirmed && settings.paypalverified,

  /** Problems of an active account are payment issues. They are only checked here for the older PayPal type. */
  paymentReady(settings: PaymentType): boolean {
    if (settings.online_payment_type) {
      return !paymentTypeRules.paypalEnabled(settings) || paymentTypeRules.paypalValid(settings)
    }
    return !paymentTypeRules.canUseOnlinePayments(settings) || settings.no_cta_for_offline
  },
}
