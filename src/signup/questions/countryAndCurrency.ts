import { startData } from '../startData'

const order = (one: string | number | null | undefined, other: string | number | null | undefined) => {
  if (one === other) return 0
  if (one === null || one === undefined) return 1
  if (other === null || other === undefined) return -1
  return one < other ? -1 : 1
}

export const sortedCountries = () =>
  [...(startData().countriessupported ?? [])].sort((one, other) => order(one.countryname, other.countryname))

export const sortedCurrencies = () =>
  [...(startData().currencies ?? [])]
    .sort((one, other) => order(one.name, other.name))
    .sort((one, other) => order(one.display_order, other.display_order))

export function currencyForCountry(country: string): string {
  if (!country) return ''
  const { currencies = [], eur_countries = [], countriessupported = [] } = startData()
  const own = currencies.find(({ countryid }) => countryid === country)
  if (own) return own.code
  if (eur_countries.includes(country)) return 'EUR'
  const paid = countriessupported.find((one) => one.countryid === country && one.stripe_currency)
  return paid?.stripe_currency ?? ''
}

/** The currency that goes with a country that the couple chooses. */
export function currencyOfChoice(country: string): string {
  if (country === 'UK') return 'GBP'
  const own = sortedCurrencies().find(({ countryid }) => countryid === country)
  return own && country ? own.code : currencyForCountry(country)
}

/** Where the visitor is, if couples there can sign up; some lists call Britain "UK". */
export function proposedCountry(): string {
  const code = startData().geoip?.iso_code
  const offered = (startData().countriessupported ?? []).map(({ countryid }) => countryid)
  return [code, code === 'GB' ? 'UK' : undefined].find((one) => one && offered.includes(one)) ?? ''
}
