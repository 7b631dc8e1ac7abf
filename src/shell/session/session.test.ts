import { describe, expect, it, vi } from 'vitest'
import { settings } from '@/platform/settings'
import * as pages from '../pages'
import { isValidEmailAddress } from './emailAddress'
import { getWVHost } from './hosts'
import { createPageSession } from './session'
import { forgetSession } from './signOut'

describe('the language of the page', () => {
  it.each([
    [null, 'en_US'],
    ['es_US', 'es_US'],
    ['', 'en_US'],
    ['fr_FR', 'en_US'],
    ['constructor', 'en_US'],
  ])('stored as %j starts the page in %s', (stored, lang) => {
    vi.spyOn(console, 'error').mockReturnValue()
    if (stored !== null) localStorage.setItem('lang', stored)
    expect(createPageSession()).toMatchObject({ lang, wvHost: expect.stringMatching(/\/$/) })
    expect(localStorage.getItem('lang')).toBe(lang)
  })

  it('is that of the page on the web site, whatever is stored', () => {
    localStorage.setItem('lang', 'en_US')
    vi.stubGlobal('WV', { lang: 'es_US' })
    expect(createPageSession()).toMatchObject({ lang: 'es_US', wvHost: expect.stringContaining('solmara') })
    vi.stubGlobal('WV', { lang: '' })
    expect(createPageSession().lang).toBe('es_US')
  })

  it('is the default one where the browser refuses to store anything', () => {
    vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
      throw new DOMException('Access is denied', 'SecurityError')
    })
    expect(createPageSession().lang).toBe('en_US')
  })
})

it.each([
  [undefined, true],
  [{ user_id: 4711 }, false],
  [{ isApp: false }, false],
])('with the start data %j, runs in the phone app: %s', (WV, isApp) => {
  vi.stubGlobal('WV', WV)
  expect(createPageSession().isApp).toBe(isApp)
})

it('forgets everything about a couple, but keeps the answers of a visitor who is signing up', () => {
  vi.spyOn(pages, 'openPage').mockReturnValue()
  const answers = { SignupData: '{"fname":"Nora"}', lang: 'en_US' }
  Object.assign(localStorage, answers)
  forgetSession()
  expect({ ...localStorage }).toEqual({ SignupData: answers.SignupData })
  Object.assign(localStorage, answers, { token: 't' })
  forgetSession()
  expect({ ...localStorage }).toEqual({})
})

it('keeps what the couple can go on with after a session that has ended by itself, but not after a sign-out', () => {
  vi.spyOn(pages, 'openPage').mockReturnValue()
  const kept = {
    'unsent.note ana@example.com': '{"text":"Dear Nora"}',
    'awaitedReturn.paypalCpOnboardReturn ana@example.com': '{"params":{"visit":"1"}}',
  }
  Object.assign(localStorage, kept, { token: 't' })
  forgetSession(undefined, { nextpage: '/our-registry/' })
  expect({ ...localStorage }).toEqual(kept)
  localStorage.setItem('token', 't')
  forgetSession()
  expect({ ...localStorage }).toEqual({})
})

it('builds the server address for an environment, a language and a generation', () => {
  expect(getWVHost('local', 'en_US', 'legacy')).not.toBe(getWVHost('local', 'en_US'))
  expect(getWVHost('production', 'en_GB', 'legacy')).toBe(getWVHost('production', 'en_GB'))
  expect(() => getWVHost('moon', 'fr_FR')).toThrow(
    'Either environment=moon or lang=fr_FR is invalid in getWVHost',
  )
})

it.each(['https://app.example.com', 'https://app.example.com/'])('sends requests below %s', (address) => {
  vi.spyOn(settings, 'serviceAddress', 'get').mockReturnValue(address)
  expect(createPageSession().wvHost).toBe('https://app.example.com/')
})

it.each([
  ['ana.b+gifts@mail.example.co', true],
  ["sean.o'brien@example.com", true],
  ['ana@example..com', false],
  ['ana@example', false],
  ['ana@example.c', false],
  ['ana b@example.com', false],
  ['ana@example.com ', false],
  ['@example.com', false],
])('accepts %j as an e-mail address: %s', (text, valid) => {
  expect(isValidEmailAddress(text)).toBe(valid)
})
