import { AsYouType, formatIncompletePhoneNumber, parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { countryByCode, countryByDialCode, type PhoneCountry } from './phoneCountries'

export interface PhoneNumber {
  /** The number in a normalised international format; empty without a number. */
  text: string
  /** The text for the field while typing: grouped, with all digits. */
  typed: string
  country?: PhoneCountry
  /** Digits of the calling code; empty if it belongs to no country. */
  dialCode: string
  /** The digits after the calling code. */
  national: string
  valid: boolean
}

/** Long enough for a calling code typed twice and a leading zero. */
const MOST_DIGITS = 19

export const digitsOf = (value: unknown) => String(value ?? '').replace(/\D/g, '')

function countryOfDigits(digits: string, current?: PhoneCountry): PhoneCountry | undefined {
  const reader = new AsYouType()
  reader.input(`+${digits}`)
  const dialCode = reader.getCallingCode()
  if (!dialCode) return undefined
  return dialCode === current?.dialCode ? current : countryByDialCode(dialCode)
}

/**
 * Numbers can begin like the calling code (91234 56789 in India). It is removed only if the number is invalid with
 * it.
 */
function validNumber(digits: string, { code, dialCode }: PhoneCountry) {
  const readings = [
    parsePhoneNumberFromString(`+${dialCode}${digits}`),
    parsePhoneNumberFromString(digits, code),
  ]
  return readings.find((reading) => reading?.isValid() && reading.countryCallingCode === dialCode)
}

/**
 * What is dialled in place of the "+": 00, and in North America 011. Elsewhere, numbers can begin with 011, as in Turin.
 */
const exitCode = (dialCode: string) => (dialCode === '1' ? /^0(?:0|11)(?=[1-9])/ : /^00(?=[1-9])/)

/** Parses a typed or pasted number. Without a "+" it belongs to the selected country. */
export function readPhoneNumber(entry: string, current?: PhoneCountry): PhoneNumber {
  // Complete numbers are often pasted after the calling code that the field already contains.
  const plus = entry.search(/\+(?=[^+]*\d)[^+]*\+*$|^\s*\+\D*$/)
  const digits = digitsOf(entry.slice(Math.max(plus, 0)))
  const none = { text: '', dialCode: '', national: '', valid: false }
  if (!digits)
    return { ...none, typed: plus < 0 ? '' : '+', country: current, dialCode: current?.dialCode ?? '' }

  const all = (plus < 0 && current ? current.dialCode + digits : digits).slice(0, MOST_DIGITS)
  const typed = formatIncompletePhoneNumber(`+${all}`)
  const country = countryOfDigits(all, current)
  if (!country) return { ...none, text: typed, typed }

  const { dialCode } = country
  const national = all.slice(dialCode.length)
  const abroad = national.replace(exitCode(dialCode), '+')
  if (abroad !== national) return readPhoneNumber(abroad, country)
  const number = validNumber(national, country)
  if (!number) return { text: national && typed, typed, country, dialCode, national, valid: false }
  return {
    text: number.formatInternational(),
    typed,
    country: countryByCode(number.country) ?? country,
    dialCode,
    national: number.nationalNumber,
    valid: true,
  }
}

/**
 * Converts a number from the server: digits with a separate calling code, or a number in international format. Some have
 * a "+", but no calling code except the separate one. Digits without any calling code are a number of the home country.
 */
export function storedPhoneNumber(
  phone: string | null | undefined,
  dialCode?: string | number | null,
  homeCountry?: string,
): PhoneNumber {
  const stored = phone?.trim() ?? ''
  const code = digitsOf(dialCode)
  const nationalCode = code || countryByCode(homeCountry)?.dialCode || '1'
  const national = readPhoneNumber(`+${nationalCode}${digitsOf(stored)}`)
  if (!stored.startsWith('+')) return national
  const isInternational = !code || digitsOf(stored).startsWith(code) || !national.valid
  return isInternational ? readPhoneNumber(stored) : national
}

/** The same digits with the calling code of another country. */
export const withCountry = ({ national }: PhoneNumber, country: PhoneCountry) =>
  readPhoneNumber(`+${country.dialCode}${national}`, country)
