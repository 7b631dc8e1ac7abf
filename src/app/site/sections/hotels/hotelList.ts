import { isSame } from '@/shell/forms/values'
import { listOf, orElse, readAs } from '@/shell/guards/shape'
import type { HotelEntry } from '@/shell/records/site'
import { isHotel } from '@/shell/records/siteContents'

/** The fields of the form. */
export type HotelFields = Omit<HotelEntry, 'id' | 'phone_number'>

const areHotels = orElse(listOf(isHotel), [])

const preferredChains = [
  /marriott\.com/i,
  /(holidayinn|holidayinnexpress|hiexpress|ihg)\.com/i,
  /hilton\.com/i,
]

const hotelSortPriority = ({ url }: HotelEntry) =>
  preferredChains.findIndex((chain) => chain.test(url ?? '')) + 1 || 10

/** Partner chains come first, the others in the stored order. */
export const inDisplayOrder = (hotels?: HotelEntry[] | null) =>
  [...readAs(hotels, areHotels, 'a list of hotels')].sort(
    (one, other) => hotelSortPriority(one) - hotelSortPriority(other),
  )

/** Finds a hotel in the current list; -1 if the partner has removed it. A new hotel has no id yet. */
export const placeOf = ({ id, hotel_name, url }: HotelEntry, hotels: HotelEntry[]) =>
  hotels.findIndex((one) => (id && one.id ? one.id === id : one.hotel_name === hotel_name && one.url === url))

/**
 * The index for a new hotel: the end of the list, unless an earlier attempt with a lost response has added it
 * already.
 */
export function placeOfNew(fields: HotelFields, hotels: HotelEntry[]): number {
  const place = hotels.findIndex((one) => isSame({ ...one, ...fields }, one))
  return place < 0 ? hotels.length : place
}
