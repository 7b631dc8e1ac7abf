import type { Place } from '@/platform/services/places'

/** A chosen place as the service knows it. */
export interface PlaceRecord {
  /** The text that names it. */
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
