import type { Place } from '@/platform/services/places'

/** A selected place, in the format of the server. */
export interface PlaceRecord {
  /** The displayed name. */
  destination: string
  place_id: string
  latitude: number | ''
  longitude: number | ''
  city: string
  state: string
  state_full_name: string
  /** Two-letter code. */
  country: string
}

export function placeRecord(destination: string, place: Place): PlaceRecord {
  return {
    destination,
    place_id: place.placeId,
    latitude: place.latitude ?? '',
    longitude: place.longitude ?? '',
    city: place.city,
    state: place.stateCode,
    state_full_name: place.stateName,
    country: place.country,
  }
}
