import { describe, gazetteer, searchText, type Entry } from '../places/gazetteer'
import type { ServiceApp } from '../app'
import { notFound } from './answers'

const MOST = 5

/** Large places come first, but an exact match comes before them. */
function weightOf({ names, town, kind }: Entry, typed: string): number {
  const size = (town.population + 500) * (kind === 'region' ? 0.5 : 1)
  if (names.some((name) => `${typed} `.startsWith(`${name} `))) return size * 50
  return names.some((name) => name.startsWith(typed)) ? size : size / 10
}

function search(text: string) {
  const typed = searchText(text)
  const [first = '', ...rest] = typed.match(/ \S+/g) ?? []
  if (!first) return []
  const found = gazetteer()
    .filter(({ names, area }) =>
      names.some((name) => name.includes(first) && rest.every((word) => (name + area.words).includes(word))),
    )
    .map((entry) => ({ entry, weight: weightOf(entry, typed) }))
    .sort((one, other) => other.weight - one.weight)
    .slice(0, MOST * 4)
    .map(({ entry }) => ({ placeId: entry.placeId, name: entry.name, description: describe(entry) }))
  return found
    .filter(
      (place, index) => found.findIndex(({ description }) => description === place.description) === index,
    )
    .slice(0, MOST)
}

/** Simulates the maps service for builds without a key. */
export function placeRoutes(app: ServiceApp): void {
  app.get('/local-service/places', (context) => context.json(search(context.req.query('text') ?? '')))

  app.get('/local-service/places/:id', (context) => {
    const placeId = context.req.param('id')
    const entry = gazetteer().find((one) => one.placeId === placeId)
    if (!entry) return notFound(context)
    const { stateName, stateCode, country } = entry.area
    const [longitude, latitude] = entry.town.loc.coordinates
    const city = entry.kind === 'town' ? entry.name : ''
    return context.json({ placeId, city, stateName, stateCode, country, latitude, longitude })
  })
}
