import { expect, it, vi } from 'vitest'
import { findPlace, suggestPlaces } from './places'

it.each([
  ['par', 'Paris, France'],
  ['  reykjavik ', 'Reykjavík, Iceland'],
  ['honolulu, ha', 'Honolulu, HI, USA'],
  ['hawaii', 'Hawaii, USA'],
])('without the maps service finds "%s" by itself', async (text, description) => {
  expect((await suggestPlaces(text)).map((place) => place.description)).toContain(description)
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
  const [suggestion] = await suggestPlaces('hono')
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
