import { expect, it } from 'vitest'
import { keepEdits, keysFor } from './keepEdits'

const list = (...texts: string[]) =>
  texts.map((text, place) => ({ key: keysFor(texts)[place]!, text, note: '' }))
const [beef, fish] = [list('Beef')[0]!, list('Fish')[0]!]
const blank = { key: 'offered', text: '', note: '' }

it.each([
  [
    'an addition on each phone',
    [beef, fish],
    [beef, fish, ...list('Soup')],
    ['Beef', 'Fish', 'Pie'],
    'Beef, Fish, Pie, Soup',
  ],
  [
    'a renamed entry and an addition',
    [beef, fish],
    [{ ...beef, text: 'Steak' }, fish],
    ['Pie', 'Beef', 'Fish'],
    'Pie, Steak, Fish',
  ],
  [
    'the same entry renamed on both phones',
    [beef, fish],
    [{ ...beef, text: 'Steak' }, fish],
    ['Filet', 'Fish'],
    'Steak, Fish',
  ],
  ['a removal and a move', [beef, fish], [fish], ['Fish', 'Pie', 'Beef'], 'Fish, Pie'],
  [
    'an edit of what was removed there',
    [beef, fish],
    [beef, { ...fish, text: 'Cod' }],
    ['Beef'],
    'Beef, Cod',
  ],
  ['the first entry on both phones', [blank], [{ ...blank, text: 'Soup' }], ['Pie'], 'Pie, Soup'],
  [
    'the same addition on both phones',
    list('', ''),
    [{ ...list('')[0]!, text: 'Soup' }, beef],
    ['Soup', 'Beef', 'Pie'],
    'Soup, Beef, Pie',
  ],
  ['namesakes', list('', ''), [...list('', ''), ...list('Soup')], ['', ''], ', , Soup'],
])('merges a list by its keys: %s', (_, origin, edited, newer, merged) => {
  expect(
    keepEdits(origin, edited, list(...newer))
      .map(({ text }) => text)
      .join(', '),
  ).toBe(merged)
})
