import type { HotelEntry } from '@/shell/records/site'

/** The website editor sends hotels without ids. Known hotels keep theirs, new ones get one. */
export function withIds(hotels: HotelEntry[], before: HotelEntry[] = []): HotelEntry[] {
  const free = before.filter(({ id }) => !hotels.some((hotel) => hotel.id === id))
  let last = Math.max(0, ...[...hotels, ...before].map(({ id }) => id ?? 0))
  return hotels.map((hotel) => {
    if (hotel.id) return hotel
    const known = free.findIndex(
      ({ hotel_name, url }) => hotel_name === hotel.hotel_name && url === hotel.url,
    )
    const [{ id = ++last } = {}] = known < 0 ? [] : free.splice(known, 1)
    return { ...hotel, id }
  })
}
