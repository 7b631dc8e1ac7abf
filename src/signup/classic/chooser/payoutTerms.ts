import { isSet } from '@/shell/guards/shape'
import { currency as money } from '@/shell/money'
import type { Currency } from '@/shell/records/payments'
import { WV } from '@/shell/session/wv'
import { SignupDataStore } from '../../signupData'
import { startData } from '../../startData'

export interface PayoutTerms {
  country: string
  currency: string
  isUsUsd: boolean
  /** False only if the server excludes the country or the currency. */
  hasPayPal: boolean
  hasBankDeposits: boolean
  /** The fee for each gift, such as "2.9% + £0.30"; "" if unknown. */
  payPalFee: string
  bankFee: string
}

const text = (value: unknown) => (typeof value === 'string' ? value : '')

function feeOf(percent: unknown, flat: unknown, symbol = ''): string {
  if (!Number(percent)) return ''
  return `${String(percent)}%${Number(flat) ? ` + ${money(flat, symbol)}` : ''}`
}

/** The couple's country and currency, from the session or from the sign-up, and the payment terms for them. */
export function payoutTerms(): PayoutTerms {
  const country = text(WV.data?.countrycode) || SignupDataStore.get('country') || ''
  const currency = text(WV.data?.currencycode) || SignupDataStore.get('currency')
  const { currencies, countriessupported } = startData()
  const fees: Partial<Currency> | undefined = currencies?.find(({ code }) => code === currency)
  const home = countriessupported?.find(({ countryid }) => countryid === country)
  const payPalFee = feeOf(fees?.ppcp_percent_fee, fees?.ppcp_flat_fee, fees?.symbol)
  return {
    country,
    currency,
    isUsUsd: country === 'US' && currency === 'USD',
    hasPayPal: isSet(home?.can_use_paypal_cp ?? true) && (!fees || payPalFee !== ''),
    hasBankDeposits: home?.stripe_currency === currency,
    payPalFee,
    bankFee: feeOf(fees?.stripe_percent_fee, fees?.stripe_flat_fee, fees?.symbol),
  }
}
