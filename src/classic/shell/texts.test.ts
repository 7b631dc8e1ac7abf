import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it, vi } from 'vitest'
import { texts } from '@service/records/classic/texts'
import { App } from './app'
import { format, getString } from './texts'

const CLASSIC = join(import.meta.dirname, '..')

function keysInUse(): string[] {
  const sources = readdirSync(CLASSIC, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(?<!\.test)\.(ts|vue)$/.test(file),
  )
  const keys = sources.flatMap((file) =>
    [...readFileSync(join(CLASSIC, file), 'utf8').matchAll(/getString\(\s*(['"])(.+?)\1/g)].map(
      ([, , key = '']) => key,
    ),
  )
  return [...new Set(keys)]
}

it('has an English and a Spanish text for every key that the classic pages read', () => {
  const missing = keysInUse().filter((key) => !texts[key]?.en_US || !texts[key].es_US)
  expect(keysInUse()).toContain('lbl_yes')
  expect(missing).toEqual([])
})

it('reads texts in the page language; only British English falls back to the American one', () => {
  const alert = vi.fn()
  vi.stubGlobal('alert', alert)
  App.xlationStrings = { both: { en_US: 'Color', en_GB: 'Colour' }, plain: { en_US: 'Gift' } }
  const read = (lang: string) => {
    App.lang = lang
    return ['both', 'plain', 'unknown'].map(getString)
  }
  expect(read('en_GB')).toEqual(['Colour', 'Gift', 'NEEDS TRANSLATION: unknown'])
  expect(read('es_US')).toContain('NEEDS TRANSLATION: plain')
  expect(alert).toHaveBeenCalledExactlyOnceWith('xlation label not found = unknown')
})

it('replaces the placeholders of a text, except those without a value', () => {
  expect(format('{{0}} of {{1}} photos, {{0}}', 2)).toBe('2 of {{1}} photos, 2')
})
