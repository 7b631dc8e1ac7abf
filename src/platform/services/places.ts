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
  placeId: string
  text: { text: string }
  mainText: { text: string } | null
}

interface Details {
  addressComponents?: { types: string[]; longText: string | null; shortText: string | null }[]
  location?: { lat(): number; lng(): number } | null
  id: string
}

interface PlacesLibrary {
  AutocompleteSuggestion: {
    fetchAutocompleteSuggestions(request: {
      input: string
      includedPrimaryTypes?: string[]
    }): Promise<{ suggestions: { placePrediction: Prediction | null }[] }>
  }
  Place: new (options: { id: string }) => Details & {
    fetchFields(request: { fields: string[] }): Promise<unknown>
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
    v: 'quarterly',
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

function readPlace({ addressComponents = [], location, id }: Details): Place {
  const place: Place = { placeId: id, city: '', stateName: '', stateCode: '', country: '' }
  for (const { types, longText, shortText } of addressComponents) {
    switch (types[0]) {
      case 'locality':
      case 'administrative_area_level_3':
        place.city = longText ?? ''
        break
      case 'administrative_area_level_1':
        place.stateName = longText ?? ''
        place.stateCode = shortText ?? ''
        break
      case 'country':
        place.country = shortText ?? ''
    }
  }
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
    const { suggestions } = await library.AutocompleteSuggestion.fetchAutocompleteSuggestions({
      input,
      ...(regionsOnly && { includedPrimaryTypes: ['(regions)'] }),
    })
    const predictions = suggestions.flatMap(({ placePrediction }) => placePrediction ?? [])
    return predictions.map(({ placeId, mainText, text }) => ({
      placeId,
      name: mainText?.text ?? text.text,
      description: text.text,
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
    const place = new library.Place({ id: placeId })
    await place.fetchFields({ fields: ['addressComponents', 'location'] })
    return readPlace(place)
  } catch (error) {
    console.debug('The place is not known:', error)
    return undefined
  }
}
