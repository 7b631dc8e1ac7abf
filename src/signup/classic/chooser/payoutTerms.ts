import { isRecord } from '@/shell/guards/shape'
import { currency as money } from '@/shell/money'
import type { Currency } from '@/shell/records/payments'
import { WV } from '@/shell/session/wv'
import { SignupDataStore } from '../../signupData'

export interface PayoutTerms {
  country: string
  currency: string
  isUsUsd: boolean
  /** What PayPal takes of each gift, such as "2.9% + £0.30"; "" when it is not known. */
  payPalFee: string
}

const text = (value: unknown) => (typeof value === 'string' ? value : '')

function payPalFeeIn(code: string): string {
  const currencies = Array.isArray(WV.data?.currencies) ? (WV.data.currencies as unknown[]) : []
  const found = currencies.find((one) => isRecord(one) && one.code === code) as Partial<Currency> | undefined
  if (!found || !Number(found.ppcp_percent_fee)) return ''
  const flat = Number(found.ppcp_flat_fee) ? ` + ${money(found.ppcp_flat_fee, found.symbol ?? '')}` : ''
  return `${found.ppcp_percent_fee}%${flat}`
}

/** The couple's country and currency, from the session or from what they just answered, and what follows. */
export function payoutTerms(): PayoutTerms {
  const country = text(WV.data?.countrycode) || SignupDataStore.get('country') || ''
  const currency = text(WV.data?.currencycode) || SignupDataStore.get('currency')
  return {
    country,
    currency,
    isUsUsd: country === 'US' && currency === 'USD',
    payPalFee: payPalFeeIn(currency),
  }
}
