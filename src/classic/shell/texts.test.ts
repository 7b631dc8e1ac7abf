import { beforeEach, expect, it, vi } from 'vitest'
import { texts } from '@service/records/classic/texts'
import { App } from './app'
import { ownTexts } from './ownTexts'
import { format, getString } from './texts'

const sources = import.meta.glob<string>(['/src/classic/**/*.{ts,vue}', '!**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

/** For keys that the types do not know. */
const textFor = getString as (key: string) => string

/** Keys in calls of `getString`, and those that a file passes to it from a list. */
function keysIn(source: string): string[] {
  const calls = [...source.matchAll(/getString\(((?:[^()]|\([^()]*\))*)\)/g)].map(([, key = '']) => key)
  const called = calls.flatMap((key) => [...key.matchAll(/(?<!\()'([\w-]+)'/g)])
  const listed = [...source.matchAll(/'((?:btn|js|lbl|msg|spa)_\w+)'/g)]
  return [...new Set([...called, ...listed].map(([, key = '']) => key))]
}

const alert = vi.fn()

beforeEach(() => {
  alert.mockClear()
  vi.stubGlobal('alert', alert)
})

it('has an English and a Spanish text for every key that the classic pages read', () => {
  App.xlationStrings = texts
  const used = Object.values(sources).flatMap(keysIn)
  const missing = ['en_US', 'es_US'].flatMap((lang) => {
    App.lang = lang
    return used.filter((key) => textFor(key).startsWith('NEEDS TRANSLATION'))
  })
  expect(missing).toEqual([])
  expect(used.length).toBeGreaterThan(500)
})

it('leaves the keys that the server knows to the server', () => {
  expect(Object.keys(ownTexts).filter((key) => key in texts)).toEqual([])
})

it('reads texts in the page language; only British English falls back to the American one', () => {
  App.xlationStrings = { both: { en_US: 'Color', en_GB: 'Colour' }, plain: { en_US: 'Gift' } }
  const read = (lang: string) => {
    App.lang = lang
    return ['both', 'plain', 'unknown'].map(textFor)
  }
  expect(read('en_GB')).toEqual(['Colour', 'Gift', 'NEEDS TRANSLATION: unknown'])
  expect(read('es_US')).toContain('NEEDS TRANSLATION: plain')
  expect(alert).toHaveBeenCalledExactlyOnceWith('xlation label not found = unknown')
})

it('prefers the server’s text to its own, unless it is missing or null', () => {
  const sent = { en_US: 'Cover', es_US: null } as unknown as Record<string, string>
  const inBoth = (table: typeof App.xlationStrings) => {
    App.xlationStrings = table
    return ['en_GB', 'es_US'].map((lang) => {
      App.lang = lang
      return getString('lbl_your_cover_photo')
    })
  }
  expect(inBoth({ lbl_your_cover_photo: sent })).toEqual(['Cover', 'Su foto'])
  expect(inBoth({})).toEqual(['Your Photo', 'Su foto'])
  expect(alert).not.toHaveBeenCalled()
})

it('replaces the placeholders of a text, except those without a value', () => {
  expect(format('{{0}} of {{1}} photos, {{0}}', 2)).toBe('2 of {{1}} photos, 2')
})
