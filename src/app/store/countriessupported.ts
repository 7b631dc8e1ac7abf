import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { SupportedCountry } from '@/shell/records/payments'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useCountriesSupportedStore = defineStore('countriessupported', () => {
  const { countriessupported, ...module } = useListResource(
    'countriessupported',
    [] as SupportedCountry[],
    catalogue,
  )
  const getCountrySupportedByCode = (code: string | null | undefined) =>
    countriessupported.value.find(({ countryid }) => countryid === code)

  return {
    ...module,
    countriesSupported: countriessupported,
    getCountrySupportedByCode: computed(() => getCountrySupportedByCode),
    /** Bank deposits are paid in one currency a country. */
    isStripeSupported: computed(
      () => (country: string | null | undefined, currency: string | null | undefined) =>
        Boolean(currency) && getCountrySupportedByCode(country)?.stripe_currency === currency,
    ),
  }
})
