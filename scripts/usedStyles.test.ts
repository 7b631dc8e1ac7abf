/*
 * Passes one rule at a time through `withoutUnusedClasses` and tells by its colour whether it was
 * kept.
 */
import { expect, it } from 'vitest'
import { withoutUnusedClasses } from './usedStyles'

// Whole words count, so `mt-30` does not keep `.mt-3`. `.text-danger` stays without any source
// because it is among the classes for markup from the server.
it.each([
  ['.mt-3', '<p class="mt-3">', true],
  ['.mt-3', '<p class="mt-30">', false],
  ['.card .card-body', '<p class="card">', false],
  ['.is-invalid', ':class="{ \'is-invalid\': error }"', true],
  ['.bg-warning', ':class="`bg-${tone}`"', true],
  ['.bg-warning', ':class="\'bg-\' + tone"', true],
  ['.nav:not(.collapsed)', '<p class="nav">', true],
  ['.text-danger', '', true],
  ['blockquote', '', true],
  ['[type=search]::-webkit-search-decoration', '', true],
  ['.table > :not(caption) > * > *', '', true],
])('keeps %s for the source %s: %s', async (selector, source, isKept) => {
  const css = await withoutUnusedClasses(`${selector} { color: red }`, source)
  expect(css.includes('red')).toBe(isKept)
})
