import { beforeEach, expect, it } from 'vitest'
import type { CoupleKind } from '@service/records/profile'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../shell/app'
import { formClient } from '../shell/requests/clients'
import { reloadUserData } from '../shell/start/appData'
import type { ClassicUserData } from '@/shell/records/classic'
import type { SetupAnswers } from '@/shell/records/classicSetup'
import type { RegItems } from '@/shell/records/regitems'
import { takeAnswers } from './answers'
import { isValid, type CheckedField } from './rules'
import { signupBody } from './signupBody'
import { nextStep } from './steps'

beforeEach(() => void openClassicPage('setup'))

it.each<[CheckedField, string, boolean]>([
  ['names1', 'José Álvarez', true],
  ['names1', 'Zoe\u0308 O’Neil', true],
  ['names1', 'José', false],
  ['names2', '', false],
  ['location', 'Bogotá, Colombia', true],
  ['location', 'St. Ives,Cornwall', true],
  ['location', 'Springfield IL', false],
  ['date', '2028-02-29', true],
  ['date', '2027-02-29', false],
  ['date', '2027-04-31', false],
  ['date', '', false],
  ['path', '', true],
  ['path', 'ab-12', true],
  ['path', 'abcd', false],
  ['path', 'a'.repeat(31), false],
  ['path', 'ana_and_ben', false],
  ['signup_pw2', '', true],
])('%s: "%s" is fine: %s', (field, text, isFine) => {
  expect(isValid(field, text)).toBe(isFine)
})

it('asks for a password only where the account has none', () => {
  openClassicPage('setup-target')
  expect(['', 'honeymoon', 'Honey-moon1'].map((text) => isValid('signup_pw2', text))).toEqual([
    false,
    false,
    true,
  ])
})

const items = { regitems: { list: [{ id: 1, name: 'Dinner' }] } as RegItems }

it.each<[string, CoupleKind, Partial<ClassicUserData>, Partial<SetupAnswers>, string | undefined]>([
  ['a honeymoon', 'setup', {}, { type: 'h' }, 'setup/theme'],
  ['anything, in the US', 'setup', {}, { type: 'a' }, 'setup/payments'],
  ['anything, in the US, in pounds', 'setup', {}, { type: 'a', currency: 'GBP' }, undefined],
  ['anything, in Canada', 'setup-canada', {}, { type: 'a' }, undefined],
  ['a sample', 'setup', { sampleRegistry: '12' }, { type: 'h' }, 'setup/payments'],
  ['gifts that are there already', 'setup-canada', items, { type: 'h' }, undefined],
  ['gifts from the partner store', 'setup-target', items, { type: 'h' }, 'setup/theme'],
])('the step after the first one: %s', (_case, kind, changes, answers, step) => {
  openClassicPage(kind, { userData: changes })
  expect(nextStep({ ...takeAnswers(), ...answers })).toBe(step)
})

it.each<[string, Partial<ClassicUserData>, Partial<SetupAnswers>]>([
  [
    'a number for a region',
    { ceremony_city: 'Lima', cregion: '7', ccountry: 'Peru' },
    { location: 'Lima, Peru' },
  ],
  [
    'only a reception',
    { reception_city: 'Bath', rregion: 'Avon', rcountry: 'UK' },
    { location: 'Bath, Avon, UK' },
  ],
  [
    'a region and a country that were typed',
    { ceremony_city: 'Prizren', cregionname: 'Prizren', ccountry: '--', ccountryname: 'Kosovo' },
    { location: 'Prizren, Kosovo' },
  ],
  ['a region of 0', { ceremony_city: 'Faro', cregion: '0', ccountry: 'PT' }, { location: 'Faro, Portugal' }],
  ['a town alone', { ceremony_city: 'Dublin' }, { location: 'Dublin' }],
  ['no town', {}, { location: 'Austin, TX' }],
  ['home improvement', { setup_registry_type: 'HOME_IMPROVEMENT' }, { type: 'a', registry: '31 improve' }],
  [
    'a middle name',
    { personal_r1_mname: 'Eva' },
    { names1: 'Nora Eva Lind', date: '', nights: 14, trip: 23 },
  ],
])('starts with what is known: %s', (_case, known, answers) => {
  openClassicPage('setup', { userData: known })
  expect(takeAnswers()).toMatchObject(answers)
})

it.each<[CoupleKind, string]>([
  ['setup', 'Dublin, Ireland'],
  ['setup', 'Banff, Alberta'],
  ['setup', 'Banff, Alberta, Canada'],
  ['setup', 'New York, NY'],
  ['setup', 'Bath, England, UK'],
  ['setup-canada', 'Banff, AB'],
  ['setup-canada', 'Austin, TX, USA'],
  ['setup-canada', 'Berlin, Germany'],
])('of %s, "%s" and the other answers stay when the set-up is taken up again', async (kind, location) => {
  const { service } = openClassicPage(kind)
  const post = (step: string, fields: object) => formClient.post(`/users/setup/${step}`, fields)
  const names = { names1: 'Nora Eva Lind', names2: 'Theo van Marsh' }
  await post('registry', { ...takeAnswers(), ...names, location, date: '2027-06-12', nights: 9 })
  await post('destination', { destination: { destination: 'Paris, France' }, theme: 3 })
  const stored = structuredClone(service.couple)

  await reloadUserData()
  expect(takeAnswers()).toMatchObject({ ...names, date: '2027-06-12', nights: 9, trip: 27 })
  expect(App.userData.registryType.text_destination).toBe('Paris, France')
  await post('registry', takeAnswers())
  expect(service.couple).toEqual(stored)
})

it('each step signs up with the fields the server expects from it', () => {
  openClassicPage('setup', { userData: { sampleRegistry: '12', sampleRegistryItem: '34' } })
  const answers = {
    ...takeAnswers(),
    signup_pw2: 'Honey-moon1',
    destination: { destination: 'Rome', country: 'IT' },
  }
  const { names1, names2, location, trip, registry, destination, signup_pw2 } = answers
  const shared = {
    btn_signup_complete: 1,
    expectResponse: 1,
    _token: '',
    signup_names1: names1,
    signup_names2: names2,
    signup_location: location,
    signup_pw2,
    sampleitemid: '34',
    date: '',
    country: 'US',
    currency: 'USD',
    type: 'h',
    nights: 14,
    path: '',
  }
  expect(signupBody('registry', answers)).toEqual({ ...shared, trip, registry, wp_agree: 1 })
  expect(signupBody('theme', answers)).toEqual({ ...shared, trip, destination })
  const last = { ...shared, trip, registry, destination }
  expect(signupBody('payments', answers, 'wepay')).toEqual({ ...last, wp_agree: 1 })
  expect(signupBody('payments', answers, 'balance')).toEqual({ ...last, payment: 'balance' })
})
