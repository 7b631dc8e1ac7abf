import { getCountries, getCountryCallingCode, type CountryCode } from 'libphonenumber-js/min'
import metadata from 'libphonenumber-js/min/metadata'

export interface PhoneCountry {
  /** Two-letter code, upper case. */
  code: CountryCode
  name: string
  /** The calling code's digits. */
  dialCode: string
}

const LEADING: CountryCode[] = ['US', 'CA']
const names = new Intl.DisplayNames('en', { type: 'region' })

const toCountry = (code: CountryCode): PhoneCountry => ({
  code,
  name: names.of(code) ?? code,
  dialCode: getCountryCallingCode(code),
})

/** The most frequent countries come first, then the others by name. */
export const phoneCountries = () => [
  ...LEADING.map(toCountry),
  ...getCountries()
    .filter((code) => !LEADING.includes(code))
    .map(toCountry)
    .sort((one, other) => one.name.localeCompare(other.name)),
]

export function countryByCode(code: string | undefined): PhoneCountry | undefined {
  const known = getCountries().find((one) => one === code?.toUpperCase())
  return known && toCountry(known)
}

/** If several countries share a calling code, the largest one is shown. */
export const countryByDialCode = (dialCode: string) =>
  countryByCode(metadata.country_calling_codes[dialCode]?.[0])

const REGIONAL_A = 0x1f1e6
const regional = (letter: string) => String.fromCodePoint(REGIONAL_A + letter.charCodeAt(0) - 65)

/** Two of these letters are displayed as a flag, if the device has flags. */
function hasFlags(): boolean {
  const pen = document.createElement('canvas').getContext('2d')
  if (!pen) return false
  pen.font = '20px sans-serif'
  return pen.measureText(regional('U') + regional('S')).width < 1.5 * pen.measureText(regional('U')).width
}

let flagsAreThere: boolean | undefined

/** The country's flag, or its code if the device has no flags. */
export function flagOf(code: string): string {
  flagsAreThere ??= hasFlags()
  return flagsAreThere ? [...code].map(regional).join('') : code
}
