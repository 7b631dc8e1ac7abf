import { expect, it } from 'vitest'
import { countryByCode } from './dialCodes'
import { readPhoneNumber } from './phoneNumber'

it.each([
  ['US', '8315550142', '+1 831 555 0142', '8315550142', true],
  ['US', '1 (831) 555-0142', '+1 831 555 0142', '8315550142', true],
  ['US', '+18315550142', '+1 831 555 0142', '8315550142', true],
  ['US', '+1 131 555 0142', '+1 315 550 142', '315550142', false],
  ['US', '+44 07700 900123', '+44 7700 900123', '7700900123', true],
  ['GB', '07700 900', '+44 7700 900', '7700900', false],
  ['CA', '+1', '+1', '', false],
  ['US', '+999', '+999', '', false],
  ['US', 'abc', '', '', false],
  ['IT', '06 1234 5678', '+39 061 234 5678', '0612345678', true],
])('from %s, %j becomes %s', (code, typed, text, national, valid) => {
  expect(readPhoneNumber(typed, countryByCode(code))).toMatchObject({ text, national, valid })
  expect(readPhoneNumber(text, countryByCode(code)).text).toBe(text)
})

it('keeps the chosen country among those that share a calling code', () => {
  expect(readPhoneNumber('+1416', countryByCode('CA')).country?.code).toBe('CA')
  expect(readPhoneNumber('+1416', countryByCode('GB')).country?.code).toBe('US')
})
