import { expect, it, vi } from 'vitest'
import { useLocalPlaces } from '@tests/support/localPlaces'
import { findPlace, suggestPlaces } from './places'

it.each([
  ['par', 'Paris, France'],
  ['  reykjavik ', 'Reykjavík, Iceland'],
  ['honolulu, ha', 'Honolulu, HI, USA'],
  ['hawaii', 'Hawaii, USA'],
  ['Berlin', 'Berlin, Germany'],
  ['zurich', 'Zürich, Switzerland'],
  ['Dallas', 'Dallas, TX, USA'],
  ['Portland, ME', 'Portland, ME, USA'],
  ['london ontario', 'London, ON, Canada'],
  ['Bath', 'Bath, UK'],
  ['new york', 'New York, NY, USA'],
  ['ital', 'Italy'],
  ['bali', 'Bali, Indonesia'],
])('without the maps service, "%s" finds %s first', async (text, description) => {
  useLocalPlaces()
  expect((await suggestPlaces(text))?.[0]?.description).toBe(description)
})

it('without the maps service, a town comes with its region and country', async () => {
  useLocalPlaces()
  const [found] = (await suggestPlaces('Toronto')) ?? []
  const place = { city: 'Toronto', stateName: 'Ontario', stateCode: 'ON', country: 'CA' }
  expect(await findPlace(found?.placeId ?? '')).toMatchObject(place)
  expect(await findPlace('nowhere')).toBeUndefined()
})

it('reads the parts of an address from the maps service', async () => {
  const prediction = {
    placeId: 'h',
    text: { text: 'Honolulu, HI, USA' },
    mainText: { text: 'Honolulu' },
  }
  const places = {
    AutocompleteSuggestion: {
      fetchAutocompleteSuggestions: async () => ({ suggestions: [{ placePrediction: prediction }] }),
    },
    Place: class {
      id = 'h'
      addressComponents = [
        { types: ['locality'], longText: 'Honolulu', shortText: 'HNL' },
        { types: ['administrative_area_level_1'], longText: 'Hawaii', shortText: 'HI' },
        { types: ['country'], longText: 'United States', shortText: 'US' },
      ]
      location = { lat: () => 21.3, lng: () => -157.9 }
      fetchFields = async () => undefined
    },
  }
  vi.stubGlobal('google', { maps: { places } })
  const [suggestion] = (await suggestPlaces('hono')) ?? []
  expect(suggestion).toEqual({ placeId: 'h', name: 'Honolulu', description: 'Honolulu, HI, USA' })
  expect(await findPlace('h')).toEqual({
    placeId: 'h',
    city: 'Honolulu',
    stateName: 'Hawaii',
    stateCode: 'HI',
    country: 'US',
    latitude: 21.3,
    longitude: -157.9,
  })
})

it('tells a refusal of the maps service from a town that it does not know', async () => {
  const fetchAutocompleteSuggestions = vi
    .fn()
    .mockRejectedValueOnce(new Error('PERMISSION_DENIED'))
    .mockResolvedValue({ suggestions: [] })
  vi.stubGlobal('google', { maps: { places: { AutocompleteSuggestion: { fetchAutocompleteSuggestions } } } })
  expect([await suggestPlaces('Lisbon'), await suggestPlaces('Lisbon')]).toEqual([undefined, []])
})
