import { isSame } from '@/shell/forms/values'
import type { HotelEntry } from '@/shell/records/site'

/** What the form edits. */
export type HotelFields = Omit<HotelEntry, 'id' | 'phone_number'>

const preferredChains = [
  /marriott\.com/i,
  /(holidayinn|holidayinnexpress|hiexpress|ihg)\.com/i,
  /hilton\.com/i,
]

const hotelSortPriority = ({ url }: HotelEntry) =>
  preferredChains.findIndex((chain) => chain.test(url ?? '')) + 1 || 10

/** The partner chains come first; otherwise the stored order holds. */
export const inDisplayOrder = (hotels?: HotelEntry[] | null) =>
  [...(hotels ?? [])].sort((one, other) => hotelSortPriority(one) - hotelSortPriority(other))

/** Finds a hotel in the list as it is by now; -1 if the partner has removed it. One just added has no id yet. */
export const placeOf = ({ id, hotel_name, url }: HotelEntry, hotels: HotelEntry[]) =>
  hotels.findIndex((one) => (id && one.id ? one.id === id : one.hotel_name === hotel_name && one.url === url))

/** The end of the list, unless an earlier attempt whose response got lost has added the hotel already. */
export function placeOfNew(fields: HotelFields, hotels: HotelEntry[]): number {
  const place = hotels.findIndex((one) => isSame({ ...one, ...fields }, one))
  return place < 0 ? hotels.length : place
}
