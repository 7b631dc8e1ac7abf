/*
 * Keeps the list of countries that support bank deposits and answers whether a country and a
 * currency go together.
 */
import { defineStore } from 'pinia'
import { isCountry } from '@/shell/records/payments'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useCountriesSupportedStore = defineStore('countriessupported', () => {
  const module = useListResource('countriessupported', isCountry, catalogue)
  // Gives `undefined` for a code not in the list. `isStripeSupported` therefore checks the
  // currency first: otherwise an unknown country and an undefined currency would compare as equal.
  const getCountrySupportedByCode = (code: string | null | undefined) =>
    module.countriessupported.value.find(({ countryid }) => countryid === code)

  return {
    ...module,
    getCountrySupportedByCode,
    /** Each country has one currency for bank deposits. */
    isStripeSupported: (country: string | null | undefined, currency: string | null | undefined) =>
      Boolean(currency) && getCountrySupportedByCode(country)?.stripe_currency === currency,
  }
})
