export interface PhoneCountry {
  /** Two-letter code, upper case. */
  code: string
  name: string
  /** The calling code's digits. */
  dialCode: string
}

/**
 * The two countries that most couples call from lead. Where several share a calling code, the first one stands for a
 * number typed with it.
 */
const dialCodes =
  `US1 CA1 AF93 AL355 DZ213 AS1 AD376 AO244 AI1 AG1 AR54 AM374 AW297 AU61 AT43 AZ994 BS1 BH973 BD880 BB1
  BY375 BE32 BZ501 BJ229 BM1 BT975 BO591 BA387 BW267 BR55 IO246 VG1 BN673 BG359 BF226 BI257 KH855 CM237 CV238 KY1 CF236
  TD235 CL56 CN86 CO57 KM269 CG242 CD243 CK682 CR506 CI225 HR385 CU53 CW599 CY357 CZ420 DK45 DJ253 DM1 DO1 EC593 EG20
  SV503 GQ240 ER291 EE372 SZ268 ET251 FK500 FO298 FJ679 FI358 FR33 GF594 PF689 GA241 GM220 GE995 DE49 GH233 GI350 GR30
  GL299 GD1 GP590 GU1 GT502 GN224 GW245 GY592 HT509 HN504 HK852 HU36 IS354 IN91 ID62 IR98 IQ964 IE353 IL972 IT39 JM1
  JP81 JO962 RU7 KZ7 KE254 KI686 XK383 KW965 KG996 LA856 LV371 LB961 LS266 LR231 LY218 LI423 LT370 LU352 MO853 MG261
  MW265 MY60 MV960 ML223 MT356 MH692 MQ596 MR222 MU230 MX52 FM691 MD373 MC377 MN976 ME382 MS1 MA212 MZ258 MM95 NA264
  NR674 NP977 NL31 NC687 NZ64 NI505 NE227 NG234 NU683 KP850 MK389 MP1 NO47 OM968 PK92 PW680 PS970 PA507 PG675 PY595
  PE51 PH63 PL48 PT351 PR1 QA974 RE262 RO40 RW250 KN1 LC1 PM508 VC1 WS685 SM378 ST239 SA966 SN221 RS381 SC248 SL232
  SG65 SX1 SK421 SI386 SB677 SO252 ZA27 KR82 SS211 ES34 LK94 SD249 SR597 SE46 CH41 SY963 TW886 TJ992 TZ255 TH66 TL670
  TG228 TK690 TO676 TT1 TN216 TR90 TM993 TC1 TV688 UG256 UA380 AE971 GB44 GG44 IM44 JE44 UY598 VI1 UZ998 VU678 VA39
  VE58 VN84 WF681 YE967 ZM260 ZW263`.split(/\s+/)

const names = new Intl.DisplayNames('en', { type: 'region' })

const countries: PhoneCountry[] = dialCodes.map((entry) => {
  const code = entry.slice(0, 2)
  return { code, dialCode: entry.slice(2), name: names.of(code) ?? code }
})

/** The countries that most couples call from come first, then the others by name. */
export const phoneCountries = [
  ...countries.slice(0, 2),
  ...countries.slice(2).sort((one, other) => one.name.localeCompare(other.name)),
]

export const countryByCode = (code: string | undefined) =>
  phoneCountries.find((country) => country.code === code?.toUpperCase())

/** The country whose calling code the digits start with; `current` stays where it shares the code. */
export function countryOfDigits(digits: string, current?: PhoneCountry): PhoneCountry | undefined {
  for (const length of [3, 2, 1]) {
    const dialCode = digits.slice(0, length)
    if (current?.dialCode === dialCode) return current
    const country = countries.find((one) => one.dialCode === dialCode)
    if (country) return country
  }
  return undefined
}

const REGIONAL_A = 0x1f1e6
const regional = (letter: string) => String.fromCodePoint(REGIONAL_A + letter.charCodeAt(0) - 65)

/** Two such letters become one flag, where the device has flags. */
function hasFlags(): boolean {
  const pen = document.createElement('canvas').getContext('2d')
  if (!pen) return false
  pen.font = '20px sans-serif'
  return pen.measureText(regional('U') + regional('S')).width < 1.5 * pen.measureText(regional('U')).width
}

let flagsAreThere: boolean | undefined

/** The country's flag, or its code on a device without flags. */
export function flagOf(code: string): string {
  flagsAreThere ??= hasFlags()
  return flagsAreThere ? [...code].map(regional).join('') : code
}
