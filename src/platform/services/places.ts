import { loadScript } from '../loadScript'
import { pageGlobal, setPageGlobal } from '../pageGlobals'
import { settings } from '../settings'
import { timeLimit } from '../timeLimit'

export interface PlaceSuggestion {
  placeId: string
  /** "Honolulu" */
  name: string
  /** "Honolulu, HI, USA" */
  description: string
}

/** Unknown parts are empty strings. */
export interface Place {
  placeId: string
  city: string
  stateName: string
  stateCode: string
  /** Two-letter code. */
  country: string
  latitude?: number
  longitude?: number
}

interface Prediction {
  place_id: string
  description: string
  structured_formatting?: { main_text?: string }
}

interface Details {
  address_components?: { types: string[]; long_name: string; short_name: string }[]
  geometry?: { location?: { lat(): number; lng(): number } }
  place_id?: string
}

interface PlacesLibrary {
  AutocompleteService: new () => {
    getPlacePredictions(
      request: { input: string; types?: string[] },
      done: (predictions: Prediction[] | null, status: string) => void,
    ): void
  }
  PlacesService: new (attributions: HTMLElement) => {
    getDetails(
      request: { placeId: string; fields: string[] },
      done: (details: Details | null, status: string) => void,
    ): void
  }
}

const STARTED = 'wishvalePlacesStarted'
const TIME_LIMIT = 15_000

const present = () => pageGlobal<{ maps?: { places?: PlacesLibrary } }>('google')?.maps?.places

let loading: Promise<void> | undefined

async function load(): Promise<void> {
  const started = new Promise<void>((resolve) => setPageGlobal(STARTED, resolve))
  const query = new URLSearchParams({
    key: settings.placesKey,
    v: '3.55',
    libraries: 'places',
    callback: STARTED,
  })
  await loadScript(`${settings.scripts.places}?${query}`)
  await started
}

/** The maps service's library; undefined in a build without a key. */
async function placesLibrary(): Promise<PlacesLibrary | undefined> {
  if (!present() && settings.placesKey) {
    loading ??= load().finally(() => (loading = undefined))
    await loading
  }
  return present()
}

async function requestFromMock(path: string): Promise<unknown> {
  if (!settings.placesAddress) throw new Error('This build has no places key')
  const response = await fetch(settings.placesAddress + path, { signal: timeLimit(TIME_LIMIT) })
  return response.json()
}

function hasTexts<T>(value: unknown, ...fields: (keyof T)[]): value is T {
  return fields.every((field) => typeof (value as T | null)?.[field] === 'string')
}

async function suggestFromMock(text: string): Promise<PlaceSuggestion[] | undefined> {
  const found = await requestFromMock(`?${new URLSearchParams({ text })}`)
  if (!Array.isArray(found)) return undefined
  return found.filter((one) => hasTexts<PlaceSuggestion>(one, 'placeId', 'name', 'description'))
}

async function findInMock(placeId: string): Promise<Place | undefined> {
  const found = await requestFromMock(`/${encodeURIComponent(placeId)}`)
  return hasTexts<Place>(found, 'placeId', 'city', 'stateName', 'stateCode', 'country') ? found : undefined
}

function readPlace(asked: string, { address_components = [], geometry, place_id }: Details): Place {
  const place: Place = { placeId: place_id ?? asked, city: '', stateName: '', stateCode: '', country: '' }
  for (const { types, long_name, short_name } of address_components) {
    switch (types[0]) {
      case 'locality':
      case 'administrative_area_level_3':
        place.city = long_name
        break
      case 'administrative_area_level_1':
        place.stateName = long_name
        place.stateCode = short_name
        break
      case 'country':
        place.country = short_name
    }
  }
  const location = geometry?.location
  return location ? { ...place, latitude: location.lat(), longitude: location.lng() } : place
}

/** Suggestions for a typed text, best match first; undefined after an error. */
export async function suggestPlaces(
  text: string,
  { regionsOnly = true } = {},
): Promise<PlaceSuggestion[] | undefined> {
  const input = text.trim()
  if (!input) return []
  try {
    const library = await placesLibrary()
    if (!library) return await suggestFromMock(input)
    const service = new library.AutocompleteService()
    const predictions = await new Promise<Prediction[]>((resolve) =>
      service.getPlacePredictions({ input, ...(regionsOnly && { types: ['(regions)'] }) }, (found) =>
        resolve(found ?? []),
      ),
    )
    return predictions.map(({ place_id, description, structured_formatting }) => ({
      placeId: place_id,
      name: structured_formatting?.main_text ?? description,
      description,
    }))
  } catch (error) {
    console.debug('Places could not be looked up:', error)
    return undefined
  }
}

/** The details of a suggested place; undefined after an error. */
export async function findPlace(placeId: string): Promise<Place | undefined> {
  try {
    const library = await placesLibrary()
    if (!library) return await findInMock(placeId)
    const service = new library.PlacesService(document.createElement('div'))
    const details = await new Promise<Details | null>((resolve) =>
      service.getDetails({ placeId, fields: ['place_id', 'address_components', 'geometry'] }, resolve),
    )
    return details ? readPlace(placeId, details) : undefined
  } catch (error) {
    console.debug('The place is not known:', error)
    return undefined
  }
}
