import type { Currency, SupportedCountry } from '@/shell/records/payments'

type CurrencyRow = [code: string, name: string, symbol: string, stripe: [percent: number, flat: number] | null, paypal: [percent: number, flat: number] | null] // prettier-ignore

const currencyRows: CurrencyRow[] = [
  ['USD', 'US Dollar', '$', [2.9, 0.3], [2.59, 0.49]],
  ['CAD', 'Canadian Dollar', '$', [2.9, 0.3], [2.9, 0.3]],
  ['GBP', 'British Pound', '£', [1.5, 0.2], [2.9, 0.3]],
  ['EUR', 'Euro', '€', [1.5, 0.25], [2.9, 0.35]],
  ['AUD', 'Australian Dollar', '$', [1.7, 0.3], [2.6, 0.3]],
  ['NZD', 'New Zealand Dollar', '$', [2.7, 0.3], [3.4, 0.45]],
  ['SGD', 'Singapore Dollar', '$', [3.4, 0.5], [3.9, 0.5]],
  ['HKD', 'Hong Kong Dollar', '$', [3.4, 2.35], [3.9, 2.35]],
  ['MXN', 'Mexican Peso', '$', [3.6, 3], [3.95, 4]],
  ['CHF', 'Swiss Franc', 'CHF', [2.9, 0.3], null],
  ['JPY', 'Japanese Yen', '¥', null, null],
  ['INR', 'Indian Rupee', '₹', null, null],
]

export const currencies: Currency[] = currencyRows.map(([code, name, symbol, stripe, paypal], index) => ({
  id: index + 1,
  code,
  name,
  symbol,
  stripe_percent_fee: stripe?.[0] ?? 0,
  stripe_flat_fee: stripe?.[1] ?? 0,
  pppercentfee: paypal?.[0] ?? null,
  ppflatfee: paypal?.[1] ?? null,
  ppcp_percent_fee: paypal?.[0] ?? null,
  ppcp_flat_fee: paypal?.[1] ?? null,
}))

/** The fee for a gift that goes to the couple's bank account. Both amounts are in cents. */
export function depositFee(amount: number, currency: unknown): number {
  const { stripe_percent_fee, stripe_flat_fee } = currencies.find(({ id }) => id === currency) ?? {}
  return Math.round((amount * (stripe_percent_fee ?? 0)) / 100 + Number(stripe_flat_fee ?? 0) * 100)
}

export const currencyId = (code: string) => currencies.find((currency) => currency.code === code)?.id ?? 0

/** Country, name and currency of bank deposits. The countries in the last list have none. */
const depositCountries: [string, string, string][] = [
  ['US', 'United States', 'USD'],
  ['CA', 'Canada', 'CAD'],
  ['GB', 'United Kingdom', 'GBP'],
  ['AU', 'Australia', 'AUD'],
  ['NZ', 'New Zealand', 'NZD'],
  ['AT', 'Austria', 'EUR'],
  ['BE', 'Belgium', 'EUR'],
  ['FI', 'Finland', 'EUR'],
  ['FR', 'France', 'EUR'],
  ['DE', 'Germany', 'EUR'],
  ['GR', 'Greece', 'EUR'],
  ['IE', 'Ireland', 'EUR'],
  ['IT', 'Italy', 'EUR'],
  ['LU', 'Luxembourg', 'EUR'],
  ['NL', 'Netherlands', 'EUR'],
  ['PT', 'Portugal', 'EUR'],
  ['ES', 'Spain', 'EUR'],
  ['HK', 'Hong Kong', 'HKD'],
  ['SG', 'Singapore', 'SGD'],
  ['CH', 'Switzerland', 'CHF'],
]
const payPalCountries: [string, string][] = [
  ['MX', 'Mexico'],
  ['CY', 'Cyprus'],
  ['MT', 'Malta'],
]
const offlineCountries: [string, string][] = [
  ['IN', 'India'],
  ['JP', 'Japan'],
]

export const supportedCountries: SupportedCountry[] = [
  ...depositCountries.map(([countryid, countryname, stripe_currency]) => ({
    countryid,
    countryname,
    can_use_paypal_cp: countryid !== 'CH',
    stripe_currency,
  })),
  ...[...payPalCountries, ...offlineCountries].map(([countryid, countryname]) => ({
    countryid,
    countryname,
    can_use_paypal_cp: payPalCountries.some(([code]) => code === countryid),
    stripe_currency: null,
  })),
].sort((one, other) => one.countryname.localeCompare(other.countryname))

/** Whether couples with this country and currency can receive gifts through PayPal. */
export function canUsePayPal(countrycode: string, currencycode: string): boolean {
  const home = supportedCountries.find(({ countryid }) => countryid === countrycode)
  const fees = currencies.find(({ code }) => code === currencycode)
  return Boolean(home?.can_use_paypal_cp && fees?.ppcp_percent_fee)
}
