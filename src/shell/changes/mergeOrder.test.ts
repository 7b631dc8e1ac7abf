import { expect, it } from 'vitest'
import { mergeOrder } from './mergeOrder'

it.each([
  ['a move', 'abcd', 'dabc', 'abcd', 'dabc'],
  ['a move in a list that was sorted anew', 'abcd', 'dabc', 'badc', 'dbac'],
  ['the same move on both phones', 'abc', 'acb', 'acb', 'acb'],
  ['a move to the end', 'abc', 'bca', 'abcx', 'bcax'],
  ['a move behind a deleted entry', 'abcd', 'bacd', 'acd', 'acd'],
  ['several moves', 'abcd', 'dcba', 'abcdx', 'dcbax'],
  ['an addition on each phone', 'ab', 'abx', 'aby', 'abyx'],
  ['an addition to an empty list', '', 'x', 'y', 'yx'],
  ['a removal on each phone', 'abc', 'ac', 'bc', 'c'],
])('merges %s', (_, before, after, now, merged) => {
  expect(mergeOrder([...before], [...after], [...now]).join('')).toBe(merged)
})
