/*
 * Builds the options of the country and currency selects from the start data, with Spanish names
 * where the site calls for them. Each list begins with an empty "Select One" entry, added after
 * sorting so that it stays on top.
 */
import { startData } from '../../startData'
import { is_es } from '../../sites'

const selectOne = { value: '', text: 'Select One' }

/** The name in the language of the page's site. */
function nameOf(english: string, spanish: unknown): string {
  return is_es() && typeof spanish === 'string' && spanish ? spanish : english
}

export function countryOptions() {
  const countries = (startData().countriessupported ?? []).map((country) => ({
    value: country.countryid,
    text: nameOf(country.countryname, country.escountryname),
  }))
  return [selectOne, ...countries.sort((one, other) => one.text.localeCompare(other.text))]
}

export function currencyOptions() {
  const currencies = (startData().currencies ?? []).map(({ code, symbol, name, esname, display_order }) => ({
    value: code,
    name: nameOf(name, esname),
    symbol,
    order: display_order ?? Infinity,
  }))
  // Equal orders are compared by name first, because subtracting `Infinity` from `Infinity` gives
  // NaN, which can't rank two unordered currencies.
  currencies.sort((one, other) =>
    one.order === other.order ? one.name.localeCompare(other.name) : one.order - other.order,
  )
  return [selectOne, ...currencies.map(({ value, name, symbol }) => ({ value, text: `${name} (${symbol})` }))]
}
