import { expect, it } from 'vitest'
import type { RsvpGuest } from '@/shell/records/guests'
import { withTickedGuests } from './recipients'

const guests = [' Ann@b.co ', 'bo@b.co', 'BO@b.co', 'cy@b.co'].map(
  (email, id) => ({ id, email }) as RsvpGuest,
)

it.each([
  ['keeps what belongs to no guest and drops the unticked', ['x@y.co', 'ann@b.co'], [], ['x@y.co']],
  ['adds nothing for an address in other capitals', ['ANN@b.co'], [0], ['ANN@b.co']],
  [
    'follows the order of ticking, a shared address once',
    [],
    [3, 2, 1, 0],
    ['cy@b.co', 'BO@b.co', 'Ann@b.co'],
  ],
])('%s', (_, recipients, ticked, expected) => {
  const tickedGuests = ticked.map((id) => guests[id]!)
  expect(withTickedGuests(recipients, tickedGuests, guests)).toEqual(expected)
})
