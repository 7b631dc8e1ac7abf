import { defineStore } from 'pinia'
import { isCountry, type CountryRegion } from '@/shell/records/guests'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

/** The countries and their regions, for address forms. */
export const useCountriesStore = defineStore('countries', () => {
  const module = useListResource('countries', isCountry, catalogue)
  return {
    ...module,
    /** Empty for a country that is not in the list. */
    getRegionsByCountryCode: (code: string | null | undefined): CountryRegion[] =>
      module.countries.value.find(({ countryid }) => countryid === code)?.regions ?? [],
  }
})
