import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { CountryEntry } from '@/shell/records/guests'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useCountriesStore = defineStore('countries', () => {
  const module = useListResource('countries', [] as CountryEntry[], catalogue)
  return {
    ...module,
    getCountries: computed(() => module.countries.value),
    getRegionsByCountryCode: computed(() => (code: string | null | undefined) => ({
      items: module.countries.value.filter((country) => country.countryid === code),
    })),
  }
})
