/*
 * Compares the settings that the sources read with those in `.env.example`, and checks which gaps
 * `missingSettings` reports.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { missingSettings } from './requiredSettings'

const read = (path: string) => readFileSync(join(import.meta.dirname, '..', path), 'utf8')
const namesIn = (text: string, pattern: RegExp) =>
  [...new Set([...text.matchAll(pattern)].map(([, name]) => name))].sort()

it('the example of the settings names every one of them', () => {
  const sources = ['settings.ts', 'tracking/partnerPrograms.ts'].map((file) => read(`src/platform/${file}`))
  // Finds only names written as `env.VITE_…` in these two files.
  const known = namesIn(sources.join(), /env\.(VITE_\w+)/g)
  // An entry may be commented out with "# ". VITE_VERSION must not be in the example, or the lists
  // differ.
  expect(namesIn(read('.env.example'), /^(?:# )?(VITE_\w+)=/gm)).toEqual(
    known.filter((name) => name !== 'VITE_VERSION'),
  )
})

it('a build names the settings without which the app cannot work', () => {
  expect(missingSettings({})).toHaveLength(2)
  // One name from each group is enough.
  expect(missingSettings({ VITE_DOMAIN_US: '.example.com/', VITE_PLACES_KEY: 'k' })).toEqual([])
  expect(missingSettings({ VITE_SERVICE_ADDRESS: 'same-origin', VITE_PLACES_ADDRESS: '/towns' })).toEqual([])
})
