import { afterEach, describe, expect, it, vi } from 'vitest'
import { WV } from '@/shell/session/wv'
import { isValidPassword, passwordRules } from '../account/password'
import { captureCampaignParams, loadCampaignParams } from '../campaignParams'
import { currencyForCountry, currencyOfChoice, proposedCountry } from '../questions/countryAndCurrency'
import { originalDay } from '../questions/dates'
import { legalFirstNameError, legalLastNameError } from '../questions/legalNames'
import { impliedOccasion } from '../questions/occasions'
import { isValidName } from './steps/names'

it.each([
  ['Zoë', true],
  ["Ann-Marie O'Neil Jr.", true],
  ['O’Neil', true],
  ['Naʻimah OʼNeil', true],
  ['Zoe\u0308 Nu\u0301n\u0303ez', true],
  ['Nguyễn Đặng', true],
  ['M\u0328\u0308o', true],
  ['  ', false],
  ['Иван', false],
  ['Max 2', false],
  ['Ana & Ben', false],
  ['A×B', false],
])('accepts %j as a name: %s', (name, valid) => expect(isValidName(name)).toBe(valid))

it.each([
  ['Honeymo1!', []],
  ['Honeymo1~', ['symbol']],
  ['honeymo1!', ['uppercase']],
  ['Honey1!', ['min8Chars']],
  ['ÄÖÜäöü!1', ['uppercase', 'lowercase']],
])('lists what the password %s lacks: %j', (password, missing) => {
  const failed = passwordRules(password).filter(({ holds }) => !holds)
  expect(failed.map(({ key }) => key)).toEqual(missing)
  expect(isValidPassword(password)).toBe(missing.length === 0)
})

it.each([
  ['2027-06-12', '10', '2017-06-12'],
  ['2028-02-29', '10', '2018-02-28'],
  ['2028-02-29', '8', '2020-02-29'],
  ['2027-06-12', '2027', ''],
  ['2027-06-12', '', ''],
  ['', '10', ''],
])('goes back from %s by %s years to %s', (day, years, original) =>
  expect(originalDay(day, years)).toBe(original),
)

it.each([
  [' A ', 'Please enter full name', 'Please enter full name'],
  ['Anna Maria', 'No spaces allowed', ''],
  [' Anna ', '', ''],
])('says of the legal name %j "%s" and "%s"', (name, first, last) => {
  expect(legalFirstNameError(name)).toBe(first)
  expect(legalLastNameError(name)).toBe(last)
})

it.each([
  [['home'], 'marriage'],
  [['trip'], 'anniversary'],
  [[], ''],
])('takes registry types %j for the occasion "%s"', (types, occasion) =>
  expect(impliedOccasion(types)).toBe(occasion),
)

describe('country and currency', () => {
  const data = {
    currencies: [
      { code: 'OLD', name: 'Old dollar', symbol: '$', countryid: 'US', display_order: 2 },
      { code: 'USD', name: 'Dollar', symbol: '$', countryid: 'US', display_order: 1 },
    ],
    eur_countries: ['DE'],
    countriessupported: ['US', 'DE', 'UK', 'CH'].map((countryid) => ({
      countryid,
      countryname: countryid,
      stripe_currency: countryid === 'CH' ? 'CHF' : null,
    })),
  }

  it.each([
    ['US', 'OLD', 'USD'],
    ['DE', 'EUR', 'EUR'],
    ['CH', 'CHF', 'CHF'],
    ['UK', '', 'GBP'],
    ['', '', ''],
  ])('of %j is %j when proposed, %j when chosen', (country, proposed, chosen) => {
    WV.data = data
    expect(currencyForCountry(country)).toBe(proposed)
    expect(currencyOfChoice(country)).toBe(chosen)
  })

  it.each([
    ['DE', 'DE'],
    ['GB', 'UK'],
    ['BR', ''],
    [undefined, ''],
  ])('proposes for a visitor from %s the country "%s"', (iso_code, country) => {
    WV.data = { ...data, geoip: { iso_code } }
    expect(proposedCountry()).toBe(country)
  })
})

describe('the campaign that brought the visitor', () => {
  afterEach(() => history.replaceState(null, '', '/'))
  const visit = (address: string) => {
    history.replaceState(null, '', address)
    captureCampaignParams()
    return loadCampaignParams().utm
  }

  it('is read from the address and its fragment and kept until another one comes', () => {
    expect(visit('/?utm_source=%20&utm_medium=email')).toEqual({ utm_medium: 'email' })
    expect(visit('/#/couple')).toEqual({ utm_medium: 'email' })
    expect(visit('/?utm_campaign=a+b#/type?utm_campaign=c&clickid=7')).toEqual({
      utm_campaign: 'a b',
      clickid: '7',
    })
  })

  it('is unknown when what was stored cannot be read', () => {
    vi.spyOn(console, 'debug').mockReturnValue()
    sessionStorage.setItem('signup_utms', '{')
    expect(loadCampaignParams()).toEqual({ utm: null, utm_captured_at: null })
  })
})
