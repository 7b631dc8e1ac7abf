import { isSame } from '@/shell/forms/values'
import { listOf, orElse, readAs } from '@/shell/guards/shape'
import type { HotelEntry } from '@/shell/records/site'
import { isHotel } from '@/shell/records/siteContents'

/** The fields of the form. */
export type HotelFields = Omit<HotelEntry, 'id' | 'phone_number'>

const areHotels = orElse(listOf(isHotel), [])

/** The hotels in the order in which they are stored. */
export const storedHotels = (hotels?: HotelEntry[] | null) => readAs(hotels, areHotels, 'a list of hotels')

const preferredChains = [
  /marriott\.com/i,
  /(holidayinn|holidayinnexpress|hiexpress|ihg)\.com/i,
  /hilton\.com/i,
]

const hotelSortPriority = ({ url }: HotelEntry) =>
  preferredChains.findIndex((chain) => chain.test(url ?? '')) + 1 || 10

/** Partner chains come first, the others in the stored order. */
export const inDisplayOrder = (hotels?: HotelEntry[] | null) =>
  [...storedHotels(hotels)].sort((one, other) => hotelSortPriority(one) - hotelSortPriority(other))

/** Hotels that were added on the website have no id, and several can have the same name and link. */
const canBe = ({ id, hotel_name, url }: HotelEntry, other: HotelEntry) =>
  id && other.id ? id === other.id : hotel_name === other.hotel_name && url === other.url
const isUnchanged = (one: HotelEntry, other: HotelEntry) =>
  canBe(one, other) && isSame({ ...one, id: 0 }, { ...other, id: 0 })

/**
 * Finds a hotel of the list `seen` in the current one; -1 if the partner has removed it. If the partner has changed it, it
 * is none of the other hotels that were seen.
 */
export function placeOf(hotel: HotelEntry, seen: HotelEntry[], hotels: HotelEntry[]): number {
  const place = hotels.findIndex((one) => isUnchanged(hotel, one))
  if (place >= 0) return place
  return hotels.findIndex((one) => canBe(hotel, one) && !seen.some((other) => isUnchanged(other, one)))
}

/**
 * The index for a new hotel: the end of the list, unless an earlier attempt with a lost response has added it
 * already.
 */
export function placeOfNew(fields: Partial<HotelFields>, hotels: HotelEntry[]): number {
  const place = hotels.findIndex((one) => isSame({ ...one, ...fields }, one))
  return place < 0 ? hotels.length : place
}
