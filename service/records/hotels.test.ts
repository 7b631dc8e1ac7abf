/*
 * Checks how `withIds` gives hotels their ids back.
 */
import { expect, it } from 'vitest'
import type { HotelEntry } from '@/shell/records/site'
import { withIds } from './hotels'

const hotel = (hotel_name: string, id?: number) =>
  ({ hotel_name, url: `${hotel_name}.example`, id }) as HotelEntry

it('keeps the ids of known hotels when the editor sends them without, in any order', () => {
  const before = [hotel('pier', 1), hotel('twin', 2), hotel('twin', 3), hotel('gone', 7)]
  const sent = [hotel('new'), hotel('twin'), hotel('pier', 1), hotel('twin')]
  // The highest earlier id is 7, so the new hotel gets 8. The twins take 2 and 3 in their earlier
  // order.
  expect(withIds(sent, before).map(({ id }) => id)).toEqual([8, 2, 1, 3])
})
