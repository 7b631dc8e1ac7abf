import { isSet } from '@/shell/guards/shape'
import { flatFee } from '@/shell/money'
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

function feeOf(percent?: number | null, flat?: number | string | null, symbol = ''): string {
  if (!percent) return ''
  return `${percent}%${flat && Number(flat) !== 0 ? ` + ${flatFee(flat, symbol)}` : ''}`
}

/** The couple's country and currency, from the session or from the sign-up, and the payment terms for them. */
export function payoutTerms(): PayoutTerms {
  const { countrycode, currencycode, currencies, countriessupported } = startData()
  const country = countrycode || SignupDataStore.get('country') || ''
  const currency = currencycode || SignupDataStore.get('currency')
  const fees = currencies?.find(({ code }) => code === currency)
  const home = countriessupported?.find(({ countryid }) => countryid === country)
  const payPalFee = feeOf(fees?.ppcp_percent_fee, fees?.ppcp_flat_fee, fees?.symbol)
  return {
    country,
    currency,
    isUsUsd: country === 'US' && currency === 'USD',
    hasPayPal:
      isSet(home?.can_use_paypal_cp ?? true) && (fees?.ppcp_percent_fee === undefined || payPalFee !== ''),
    hasBankDeposits: home?.stripe_currency === currency,
    payPalFee,
    bankFee: feeOf(fees?.stripe_percent_fee, fees?.stripe_flat_fee, fees?.symbol),
  }
}
