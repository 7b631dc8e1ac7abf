import { expect, it } from 'vitest'
import { typedAmount, wholeAmount } from './money'

it.each([
  ['10', 10, 10],
  ['10.00', 10, 10],
  ['12.50', 12.5, undefined],
  ['12,5', 12.5, undefined],
  ['.5', 0.5, undefined],
  ['1,000', 1000, 1000],
  ['1,234,567.00', 1234567, 1234567],
  ['1.000', undefined, undefined],
  ['1,00,000', undefined, undefined],
  ['10x', undefined, undefined],
  ['-5', undefined, undefined],
  ['.', undefined, undefined],
  ['', undefined, undefined],
])('reads the typed amount "%s" as %s, without cents as %s', (text, amount, whole) => {
  expect([typedAmount(text), wholeAmount(text)]).toEqual([amount, whole])
})
