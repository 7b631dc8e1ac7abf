import { expect, it } from 'vitest'
import type { PaymentType } from '@/shell/records/payments'
import { paymentTypeRules } from './paymentTypeRules'

it.each<[boolean, Partial<PaymentType>]>([
  [true, { online_payment_type: 'STRIPE' }],
  [true, { online_payment_type: 'PAYPAL_CP' }],
  [false, { online_payment_type: 'PAYPAL', paypalconfirmed: true, paypalverified: false }],
  [true, { online_payment_type: 'PAYPAL', paypalconfirmed: true, paypalverified: true }],
  [false, { online_payment_type: null, currencycode: 'EUR' }],
  [false, { online_payment_type: '', currencycode: 'EUR' }],
  [true, { online_payment_type: null, currencycode: 'EUR', no_cta_for_offline: true }],
  [true, { online_payment_type: null, currencycode: 'INR' }],
])('says %s to whether a couple can receive gifts with %o', (expected, settings) => {
  const couple = { currencycode: 'USD', countrycode: 'US', no_cta_for_offline: false, ...settings }
  expect(paymentTypeRules.paymentReady(couple as PaymentType)).toBe(expected)
})
