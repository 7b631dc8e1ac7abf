/*
 * Starts from no recipients; while typing, a single piece stays in the rest even if valid, whereas
 * a valid address after a separator becomes a recipient.
 */
import { expect, it } from 'vitest'
import { addFromString } from './recipients'

it.each([
  ['a@b.co', true, [], 'a@b.co'],
  ['Jo@EXAMPLE.Com,', true, ['Jo@example.com'], ''],
  ['Jo Lee <jo@b.co>', true, ['Jo', 'Lee', 'jo@b.co'], ''],
  ['a@b.co;c@d.co', true, ['a@b.co', 'c@d.co'], ''],
  ['a@b.co;c', true, ['a@b.co'], 'c'],
  ['a@b.co a@B.co A@b.co X@Y', false, ['a@b.co', 'X@Y'], ''],
])('makes chips of "%s"', (text, isTyping, recipients, rest) => {
  expect(addFromString([], text, isTyping)).toEqual({ recipients, rest })
})
