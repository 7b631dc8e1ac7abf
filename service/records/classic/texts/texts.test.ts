/*
 * Scans the raw source of the classic screens for quoted names inside getString calls and checks
 * that the text table has them.
 */
import { expect, it } from 'vitest'
import { texts } from '.'

const sources = import.meta.glob<string>(['/src/classic/**/*.{ts,vue}', '!**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

it('contains every text that a classic screen uses', () => {
  const named = Object.entries(sources).flatMap(([file, source]) =>
    [...source.matchAll(/getString\(([^()`]*)\)/g)].flatMap(([, key = '']) =>
      [...key.matchAll(/'(\w+)'/g)].map(([, name = '']) => ({ file, name })),
    ),
  )
  // An empty scan would pass the next check, so a glob or pattern that stops matching fails here.
  expect(named.length).toBeGreaterThan(100)
  expect(named.filter(({ name }) => !texts[name])).toEqual([])
})
