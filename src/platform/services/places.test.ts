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
  const address_components = [
    { types: ['locality'], long_name: 'Honolulu', short_name: 'HNL' },
    { types: ['administrative_area_level_1'], long_name: 'Hawaii', short_name: 'HI' },
    { types: ['country'], long_name: 'United States', short_name: 'US' },
  ]
  const places = {
    AutocompleteService: class {
      getPlacePredictions(_request: object, done: (found: object[]) => void) {
        done([
          {
            place_id: 'h',
            description: 'Honolulu, HI, USA',
            structured_formatting: { main_text: 'Honolulu' },
          },
        ])
      }
    },
    PlacesService: class {
      getDetails(_request: object, done: (details: object) => void) {
        done({ address_components, geometry: { location: { lat: () => 21.3, lng: () => -157.9 } } })
      }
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
