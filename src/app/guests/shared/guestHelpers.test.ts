import { expect, it } from 'vitest'
import { RefusedError } from '@/shell/failures'
import { addressOf } from '../editing/guestForm'
import { addressLines, failsWith, guestDisplayName, idInRoute } from './guestHelpers'

it.each([
  [null, 'Unknown Name', 'Unknown Name'],
  [{ title: 'Dr.', fname: null, lname: ' ' }, 'Unknown Name', 'Dr. Unknown Name'],
  [{ title: '', fname: null, lname: 'Weber' }, 'Weber', 'Weber'],
  [{ title: 'Ms.', fname: 'Mia', lname: 'Weber' }, 'Mia Weber', 'Ms. Mia Weber'],
])('names %o', (guest, plain, withTitle) => {
  expect([guestDisplayName(guest), guestDisplayName(guest, true)]).toEqual([plain, withTitle])
})

it.each([
  [{}, []],
  [{ zip_code: '97205' }, ['97205']],
  [{ address2: 'Flat 2', city: 'Bath', country_code: 'GB' }, ['Flat 2', 'Bath', 'GB']],
  [
    { city: 'Portland', zip_code: '97205', state: 'Oregon', country_code: 'US' },
    ['Portland, 97205', 'Oregon, US'],
  ],
])('writes the address %o', (parts, lines) => {
  expect(addressLines({ ...addressOf(), ...parts })).toEqual(lines)
})

it.each([
  [406, 'Somebody has answered.'],
  [422, 'Saving failed'],
])('explains the status %i', (status, text) => {
  const { explain } = failsWith('Saving failed', 'Somebody has answered.')
  expect(explain(new RefusedError({}, status))).toBe(text)
})

it('reads an id from the leading digits of a route', () => {
  expect(['12', '12abc', 'abc', undefined].map(idInRoute)).toEqual([12, 12, 0, 0])
})
