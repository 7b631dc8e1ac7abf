import { findPlace } from '@/platform/services/places'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import { placeRecord, type PlaceRecord } from '@/shell/places/placeRecord'
import { SignupDataStore } from '../signupData'

const { set } = SignupDataStore

const keep = {
  location(place?: PlaceRecord): void {
    set('location', place?.destination ?? '')
    set('location_place_id', place?.place_id ?? '')
    set('location_city', place?.city ?? '')
    set('location_state', place?.state ?? '')
    set('location_country', place?.country ?? '')
  },
  destination(place?: PlaceRecord): void {
    set('destination', place?.destination ?? '')
    set('destination_latitude', place?.latitude ?? '')
    set('destination_longitude', place?.longitude ?? '')
    set('destination_place_id', place?.place_id ?? '')
    set('destination_city', place?.city ?? '')
    set('destination_state', place?.state ?? '')
    set('destination_country', place?.country ?? '')
  },
}

/** The place of the wedding or of the journey. */
export type PlaceField = keyof typeof keep

// Kept outside the step's component, so that the place is stored even if the step is left before the response arrives.
const newest = { location: useLatest(), destination: useLatest() }

/** Loads the place's details and stores them, unless another place has been chosen meanwhile. */
export async function keepPlace(field: PlaceField, placeId: string, name: string): Promise<void> {
  const place = await newest[field].latest(findPlace(placeId))
  if (place && place !== OUTDATED) keep[field](placeRecord(name, place))
}

export const dropPendingPlace = (field: PlaceField) => newest[field].forget()

export function forgetPlace(field: PlaceField): void {
  dropPendingPlace(field)
  keep[field]()
}
