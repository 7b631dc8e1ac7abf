/*
 * Tests how the list of countries is read and how regions are found by country code, with one
 * fixed reply and with the data of the test service.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useCountriesStore } from './countries'

it('lists countries without regions, but none without a code', async () => {
  // Portugal lacks regions and gets an empty list; the second entry has no `countryid` and is
  // dropped.
  signIn(() =>
    Response.json({ data: { countries: [{ countryid: 'PT', countryname: 'Portugal' }, { id: 3 }] } }),
  )
  const store = useCountriesStore()
  await store.load()
  expect(store.countries).toMatchObject([{ countryid: 'PT', regions: [] }])
})

it('lists the countries, and the regions of one by its code', async () => {
  signIn()
  const store = useCountriesStore()
  await store.load()
  expect(store.countries.slice(0, 2).map(({ countryname }) => countryname)).toEqual([
    'United States',
    'Canada',
  ])
  // Empty and `null` codes must give no regions instead of an error.
  const regions = ['US', 'CA', 'PT', '', null].map((code) => store.getRegionsByCountryCode(code).length)
  expect(regions).toEqual([51, 13, 0, 0, 0])
})
