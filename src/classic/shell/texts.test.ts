import { join } from 'node:path/posix'
import { beforeEach, expect, it, vi } from 'vitest'
import { texts } from '@service/records/classic/texts'
import { App } from './app'
import { format, getString, withOwnTexts } from './texts'

const SHARED = '/src/classic/shell/texts.ts'
const sources = import.meta.glob<string>(['/src/classic/**/*.{ts,vue}', '!**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})
const readers = import.meta.glob<{ getString: typeof getString }>(
  ['/src/classic/shell/texts.ts', '/src/classic/*/ownTexts.ts'],
  { eager: true },
)

/** Keys in calls of `getString`, and those that a file passes to it from a list. */
function keysIn(source: string): string[] {
  const calls = [...source.matchAll(/getString\(((?:[^()]|\([^()]*\))*)\)/g)].map(([, key = '']) => key)
  const called = calls.flatMap((key) => [...key.matchAll(/(?<!\()'([\w-]+)'/g)])
  const listed = [...source.matchAll(/'((?:btn|js|lbl|msg|spa)_\w+)'/g)]
  return [...new Set([...called, ...listed].map(([, key = '']) => key))]
}

/** The `getString` that a file imports. */
function readerOf(file: string): typeof getString {
  const [, from] = /\bgetString\b[^}]*\} from '(.+)'/.exec(sources[file]!) ?? []
  return readers[from ? `${join(file, '..', from)}.ts` : SHARED]!.getString
}

const alert = vi.fn()

beforeEach(() => {
  alert.mockClear()
  vi.stubGlobal('alert', alert)
})

it('has an English and a Spanish text for every key that the classic pages read', () => {
  App.xlationStrings = texts
  const used = Object.keys(sources).flatMap((file) => keysIn(sources[file]!).map((key) => ({ file, key })))
  const missing = ['en_US', 'es_US'].flatMap((lang) => {
    App.lang = lang
    return used.filter(({ file, key }) => readerOf(file)(key).startsWith('NEEDS TRANSLATION'))
  })
  expect(missing).toEqual([])
  expect(used.length).toBeGreaterThan(500)
})

it('leaves the keys that the server knows to the server', () => {
  App.xlationStrings = {}
  const doubled = Object.values(readers).flatMap((reader) =>
    Object.keys(texts).filter((key) => !reader.getString(key).startsWith('NEEDS TRANSLATION')),
  )
  expect(doubled).toEqual([])
})

it('reads texts in the page language; only British English falls back to the American one', () => {
  App.xlationStrings = { both: { en_US: 'Color', en_GB: 'Colour' }, plain: { en_US: 'Gift' } }
  const read = (lang: string) => {
    App.lang = lang
    return ['both', 'plain', 'unknown'].map(getString)
  }
  expect(read('en_GB')).toEqual(['Colour', 'Gift', 'NEEDS TRANSLATION: unknown'])
  expect(read('es_US')).toContain('NEEDS TRANSLATION: plain')
  expect(alert).toHaveBeenCalledExactlyOnceWith('xlation label not found = unknown')
})

it('prefers the server’s text to its own, unless it is missing or null', () => {
  const read = withOwnTexts({ lbl_zoom: { en_US: 'Zoom', es_US: 'Ampliar' } })
  const sent = { en_US: 'Closer', es_US: null } as unknown as Record<string, string>
  const inBoth = (table: typeof App.xlationStrings) => {
    App.xlationStrings = table
    return ['en_GB', 'es_US'].map((lang) => {
      App.lang = lang
      return read('lbl_zoom')
    })
  }
  expect(inBoth({ lbl_zoom: sent })).toEqual(['Closer', 'Ampliar'])
  expect(inBoth({})).toEqual(['Zoom', 'Ampliar'])
  expect(alert).not.toHaveBeenCalled()
})

it('replaces the placeholders of a text, except those without a value', () => {
  expect(format('{{0}} of {{1}} photos, {{0}}', 2)).toBe('2 of {{1}} photos, 2')
})
