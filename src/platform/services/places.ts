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

/** What the maps service does not say is an empty text. */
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

/** The maps service's library, or nothing in a build without its key. */
async function placesLibrary(): Promise<PlacesLibrary | undefined> {
  if (!present() && settings.placesKey) {
    loading ??= load().finally(() => (loading = undefined))
    await loading
  }
  return present()
}

async function askStandIn(path: string): Promise<unknown> {
  if (!settings.placesAddress) throw new Error('This build has no places key')
  const reply = await fetch(settings.placesAddress + path, { signal: timeLimit(TIME_LIMIT) })
  return reply.json()
}

function hasTexts<T>(value: unknown, ...fields: (keyof T)[]): value is T {
  return fields.every((field) => typeof (value as T | null)?.[field] === 'string')
}

async function suggestFromStandIn(text: string): Promise<PlaceSuggestion[] | undefined> {
  const found = await askStandIn(`?${new URLSearchParams({ text })}`)
  if (!Array.isArray(found)) return undefined
  return found.filter((one) => hasTexts<PlaceSuggestion>(one, 'placeId', 'name', 'description'))
}

async function findInStandIn(placeId: string): Promise<Place | undefined> {
  const found = await askStandIn(`/${encodeURIComponent(placeId)}`)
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

/** Places that go on from the typed text, best first; undefined when they could not be looked up. */
export async function suggestPlaces(
  text: string,
  { regionsOnly = true } = {},
): Promise<PlaceSuggestion[] | undefined> {
  const input = text.trim()
  if (!input) return []
  try {
    const library = await placesLibrary()
    if (!library) return await suggestFromStandIn(input)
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

/** The parts of a suggested place's address; undefined when the maps service does not answer. */
export async function findPlace(placeId: string): Promise<Place | undefined> {
  try {
    const library = await placesLibrary()
    if (!library) return await findInStandIn(placeId)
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
