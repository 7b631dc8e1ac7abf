import { AsYouType, formatIncompletePhoneNumber, parsePhoneNumberFromString } from 'libphonenumber-js/min'
import { countryByCode, countryByDialCode, type PhoneCountry } from './phoneCountries'

export interface PhoneNumber {
  /** In international form, and the same text for the same number; empty without a number. */
  text: string
  /** What the field shows while it is typed in: grouped, but with no digit taken away. */
  typed: string
  country?: PhoneCountry
  /** The calling code's digits; empty where they belong to no country. */
  dialCode: string
  /** The digits after the calling code. */
  national: string
  valid: boolean
}

/** A calling code typed twice and a leading zero still fit. */
const MOST_DIGITS = 19

const digitsOf = (text: string) => text.replace(/\D/g, '')

function countryOfDigits(digits: string, current?: PhoneCountry): PhoneCountry | undefined {
  const reader = new AsYouType()
  reader.input(`+${digits}`)
  const dialCode = reader.getCallingCode()
  if (!dialCode) return undefined
  return dialCode === current?.dialCode ? current : countryByDialCode(dialCode)
}

/** Digits that begin like the calling code (91234 56789 in India) lose it only if they are no number with it. */
function validNumber(digits: string, { code, dialCode }: PhoneCountry) {
  const readings = [
    parsePhoneNumberFromString(`+${dialCode}${digits}`),
    parsePhoneNumberFromString(digits, code),
  ]
  return readings.find((reading) => reading?.isValid() && reading.countryCallingCode === dialCode)
}

/** Reads what was typed or filled in; without a "+" it is a number of the chosen country. */
export function readPhoneNumber(entry: string, current?: PhoneCountry): PhoneNumber {
  // A whole number is often pasted behind the calling code that the field starts with.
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

/** A number as the service keeps it: digits beside a calling code, or in international form, which names its own. */
export function storedPhoneNumber(
  phone: string | null | undefined,
  dialCode?: string | number | null,
): PhoneNumber {
  const stored = phone?.trim() ?? ''
  return readPhoneNumber(
    stored.startsWith('+') ? stored : `+${digitsOf(`${dialCode ?? ''}`) || '1'}${stored}`,
  )
}

/** The same digits under another country's calling code. */
export const withCountry = ({ national }: PhoneNumber, country: PhoneCountry) =>
  readPhoneNumber(`+${country.dialCode}${national}`, country)
