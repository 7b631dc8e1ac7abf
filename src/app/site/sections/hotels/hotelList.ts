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

/**
 * Hotels that were added on the website have no id. Several can have the same name and link, and the partner can change
 * either.
 */
function likenessOf(one: HotelEntry, other: HotelEntry): number {
  if (one.id && other.id) return one.id === other.id ? 2 : 0
  return Number(one.hotel_name === other.hotel_name) + Number(one.url === other.url)
}
const isUnchanged = (one: HotelEntry, other: HotelEntry) =>
  likenessOf(one, other) === 2 && isSame({ ...one, id: 0 }, { ...other, id: 0 })
const without = (hotels: HotelEntry[], others: HotelEntry[]) =>
  hotels.filter((one) => !others.some((other) => isUnchanged(one, other)))

/** Finds a hotel of the list `seen` in the current one; -1 if the partner has removed it. */
export function placeOf(hotel: HotelEntry, seen: HotelEntry[], hotels: HotelEntry[]): number {
  const place = hotels.findIndex((one) => isUnchanged(hotel, one))
  if (place >= 0) return place
  for (const likeness of [2, 1]) {
    const isAlike = (one: HotelEntry) => likenessOf(hotel, one) >= likeness
    const before = without(seen, hotels).filter(isAlike)
    const now = without(hotels, seen).filter(isAlike)
    // Changed hotels keep their order.
    if (before.length === now.length) return hotels.indexOf(now[before.indexOf(hotel)]!)
  }
  return -1
}

export function withoutHotel(hotel: HotelEntry, seen: HotelEntry[], hotels: HotelEntry[]): HotelEntry[] {
  const copiesIn = (list: HotelEntry[]) => list.filter((one) => isUnchanged(hotel, one)).length
  // An earlier attempt with a lost response has removed one of several equal hotels.
  if (copiesIn(hotels) > 0 && copiesIn(hotels) < copiesIn(seen)) return hotels
  const place = placeOf(hotel, seen, hotels)
  return hotels.filter((_, index) => index !== place)
}

/**
 * The index for a new hotel: the end of the list, unless an earlier attempt with a lost response has added it
 * already.
 */
export function placeOfNew(fields: Partial<HotelFields>, hotels: HotelEntry[]): number {
  const place = hotels.findIndex((one) => isSame({ ...one, ...fields }, one))
  return place < 0 ? hotels.length : place
}
