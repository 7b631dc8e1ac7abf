/*
 * Supplies the country and currency lists and the values preselected in them, all from the start
 * data. `proposedCountry` finds a country for the visitor, and `currencyOfChoice` finds the
 * currency for a country. A missing list counts as empty, and "" means that nothing suitable was
 * found.
 */
import { currencyName } from '@/shell/money'
import { startData, type SignupCountry, type SignupCurrency } from '../startData'

type Sortable = string | number | null | undefined

/** Entries without a value come last. */
function order(one: Sortable, other: Sortable): number {
  if (one === other) return 0
  if (one === null || one === undefined) return 1
  if (other === null || other === undefined) return -1
  return one < other ? -1 : 1
}

const selectOne = { value: '', text: 'Select One' }

/** `nameOf` returns the displayed name. */
export function countryOptions(nameOf = (country: SignupCountry) => country.countryname) {
  const countries = (startData().countriessupported ?? []).map((country) => ({
    value: country.countryid,
    text: nameOf(country) || country.countryid,
  }))
  return [selectOne, ...countries.sort((one, other) => order(one.text, other.text))]
}

/**
 * Sorting is stable, so the second sort by `display_order` keeps the name order among equals. The
 * copy leaves the start data's own list unsorted.
 */
const sortedCurrencies = (nameOf = (currency: SignupCurrency) => currency.name) =>
  [...(startData().currencies ?? [])]
    .sort((one, other) => order(nameOf(one), nameOf(other)))
    .sort((one, other) => order(one.display_order, other.display_order))

export function currencyOptions(nameOf = (currency: SignupCurrency) => currency.name) {
  const currencies = sortedCurrencies(nameOf).map((currency) => ({
    value: currency.code,
    text: currencyName({ ...currency, name: nameOf(currency) }),
  }))
  return [selectOne, ...currencies]
}

export function currencyForCountry(country: string): string {
  if (!country) return ''
  const { currencies = [], eur_countries = [], countriessupported = [] } = startData()
  // A currency tied to the country wins over the euro list, and the country's `stripe_currency`
  // comes last.
  const own = currencies.find(({ countryid }) => countryid === country)
  if (own) return own.code
  if (eur_countries.includes(country)) return 'EUR'
  const paid = countriessupported.find((one) => one.countryid === country && one.stripe_currency)
  return paid?.stripe_currency ?? ''
}

/** The currency that is preselected for a country. */
export function currencyOfChoice(country: string): string {
  if (country === 'UK') return 'GBP'
  const own = sortedCurrencies().find(({ countryid }) => countryid === country)
  // If two currencies name the country with `display_order` 2 and 1, this picks the one with 1,
  // while `currencyForCountry` would take whichever is listed first.
  return own && country ? own.code : currencyForCountry(country)
}

/** The visitor's country if it is supported. Some lists use "UK" for "GB". */
export function proposedCountry(): string {
  const code = startData().geoip?.iso_code
  const offered = (startData().countriessupported ?? []).map(({ countryid }) => countryid)
  // For "GB" the list is searched for "GB" first and then for "UK". Other codes have no second
  // candidate.
  return [code, code === 'GB' ? 'UK' : undefined].find((one) => one && offered.includes(one)) ?? ''
}
