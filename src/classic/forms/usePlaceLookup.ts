/*
 * Turns the text of a destination field into a place and reports it twice: to `changed` at once,
 * and to `settled` when its details are in or no longer awaited. Picking a suggestion starts
 * loading details directly, while leaving the field first searches for a suggestion with the same
 * text. `current` keeps the last entry so that the same text need not be looked up again.
 */
import { reactive } from 'vue'
import { findPlace, suggestPlaces, type PlaceSuggestion } from '@/platform/services/places'
import { isSameText } from '@/shell/forms/values'
import { withTimeout } from '@/shell/guards/withTimeout'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import type { Destination } from '@/shell/records/classicSetup'
import { tapHasLanded } from './tapHasLanded'

/**
 * Applies to the suggestions and to the details separately, so leaving a field can take about
 * twice as long.
 */
const TIMEOUT = 5_000

interface Listener {
  changed: (place: Destination) => void
  settled: (place: Destination) => void
}

interface Entry {
  place: Destination
  /** Pending while the place's details are being loaded. */
  details?: Promise<void>
}

/** Looks up a destination. Every entry is reported, even if the maps service fails. */
export function usePlaceLookup({ changed, settled }: Listener) {
  const { latest, forget } = useLatest()
  let current: Entry | undefined

  async function fill(entry: Entry, placeId: string): Promise<void> {
    const found = await findPlace(placeId)
    const { latitude, longitude, city, stateName: state, country } = found ?? {}
    const known = Object.entries({ place_id: placeId, latitude, longitude, city, state, country })
    // Fields without a value are left out instead of being stored empty. A latitude of 0 is kept.
    Object.assign(
      entry.place,
      Object.fromEntries(known.filter(([, value]) => value !== undefined && value !== '')),
    )
    // From here on, `leave` judges the entry by its country. Without one, the same text is
    // searched again.
    entry.details = undefined
  }

  async function report(destination: string, suggestion?: PlaceSuggestion): Promise<void> {
    const entry: Entry = { place: reactive({ destination }) }
    // `fill` pauses at its first await, so the promise is stored here before `fill` clears it.
    if (suggestion) entry.details = fill(entry, suggestion.placeId)
    current = entry
    await tell(entry)
  }

  async function tell({ place, details }: Entry): Promise<void> {
    changed(place)
    // An outdated look-up is never settled, but `fill` still completes its entry.
    if (details && (await latest(withTimeout(details, TIMEOUT))) === OUTDATED) return
    settled(place)
  }

  return {
    /** The text is being edited: cancels the current look-up. */
    hold: forget,
    pick: (suggestion: PlaceSuggestion) => report(suggestion.description, suggestion),
    /** The field has lost the focus with this text. */
    async leave(text: string): Promise<void> {
      // After a pick, leaving with the unchanged text reports that entry again, even while its
      // details are loading.
      const isKnown = current?.place.destination === text && (current.details ?? current.place.country)
      if (current && isKnown) return tell(current)
      const suggestions = text ? withTimeout(suggestPlaces(text, { regionsOnly: false }), TIMEOUT) : []
      // Suggestions that arrive after 100 ms still wait for the tap delay of 250 ms; slower ones
      // add no further wait.
      const found = await latest(Promise.all([suggestions, tapHasLanded()]))
      if (found === OUTDATED) return
      const first = found[0]?.[0]
      // Only the first suggestion counts, and only if it matches the typed text. Otherwise the
      // text is reported without details.
      await report(text, first && isSameText(first.description, text) ? first : undefined)
    },
  }
}
