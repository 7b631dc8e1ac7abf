import { defineStore } from 'pinia'
import { isAnything, isNumberOrText, isText, listOf, shape } from '@/shell/guards/shape'
import type { CountryEntry, CountryRegion } from '@/shell/records/guests'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isCountry = shape<CountryEntry>({
  id: isAnything,
  countryid: isText,
  countryname: isText,
  regions: listOf(
    shape<CountryRegion>({ id: isAnything, regionid: isNumberOrText, regionname: isText, abbr: isText }),
  ),
})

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
