import { countryOfDigits, type PhoneCountry } from './dialCodes'

export interface PhoneNumber {
  /** In international form, as shown. */
  text: string
  country?: PhoneCountry
  /** The digits after the calling code. */
  national: string
  valid: boolean
}

/** How many digits follow the calling code, where it is known better than "five and more". */
const lengths: Record<string, [least: number, most: number]> = {
  GB: [9, 10], IE: [7, 9], FR: [9, 9], DE: [6, 11], AT: [6, 13], CH: [9, 9], BE: [8, 9], NL: [9, 9], LU: [5, 11],
  ES: [9, 9], PT: [9, 9], IT: [6, 11], GR: [10, 10], DK: [8, 8], NO: [8, 8], SE: [7, 9], FI: [5, 11], IS: [7, 7],
  PL: [9, 9], CZ: [9, 9], AU: [9, 9], NZ: [8, 10], JP: [9, 10], IN: [10, 10], SG: [8, 8], HK: [8, 8], MX: [10, 10],
  BR: [10, 11], ZA: [9, 9], CY: [8, 8], MT: [8, 8], AE: [8, 9], IL: [8, 9], KR: [8, 10], PH: [9, 10], CN: [10, 11],
} // prettier-ignore

const LONGEST = 15
const AMERICAN = /^[2-9]\d{2}[2-9]\d{6}$/

/** Countries whose own numbers start with 0: there it belongs to the number, elsewhere it is left out. */
const keepsZero = ['IT', 'SM', 'VA', 'CI', 'GA', 'CG', 'BJ']

const groups: Record<string, number[]> = { 1: [3, 3, 4], 44: [4, 6], 33: [1, 2, 2, 2, 2], 61: [3, 3, 3] }

function group(national: string, dialCode: string): string {
  const sizes = groups[dialCode] ?? [3, 3]
  const parts: string[] = []
  let rest = national
  for (const size of sizes) {
    if (!rest) break
    parts.push(rest.slice(0, size))
    rest = rest.slice(size)
  }
  // A single digit at the end would look like a slip.
  if (rest.length === 1) parts[parts.length - 1] += rest
  else if (rest) parts.push(rest)
  return parts.join(' ')
}

function isValid(national: string, { code, dialCode }: PhoneCountry): boolean {
  if (dialCode === '1') return AMERICAN.test(national)
  const [least, most] = lengths[code] ?? [5, LONGEST - dialCode.length]
  return national.length >= least && national.length <= most
}

/** Reads what was typed or filled in; without a "+" it is a number of the chosen country. */
export function readPhoneNumber(typed: string, current?: PhoneCountry): PhoneNumber {
  const digits = typed.replace(/\D/g, '')
  const isInternational = typed.trim().startsWith('+')
  if (!digits) return { text: isInternational ? '+' : '', country: current, national: '', valid: false }
  const all = isInternational || !current ? digits : current.dialCode + digits
  const country = countryOfDigits(all, current)
  if (!country) return { text: `+${all}`, national: '', valid: false }
  const after = all.slice(country.dialCode.length, LONGEST)
  const national = keepsZero.includes(country.code)
    ? after
    : after.replace(country.dialCode === '1' ? /^[01]+/ : /^0+/, '')
  const text = `+${country.dialCode}${national && ` ${group(national, country.dialCode)}`}`
  return { text, country, national, valid: isValid(national, country) }
}
