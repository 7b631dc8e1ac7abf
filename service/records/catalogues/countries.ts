/*
 * Builds the list of countries with their regions and a search by name. Ids come from the position
 * in `codes` and are assigned before sorting, so the order of display does not affect them.
 * English names come from Intl, and only four countries have regions; the others get an empty
 * list. The search compares simplified names, so capitals, spaces and punctuation do not matter.
 */
import type { CountryEntry, CountryRegion } from '@/shell/records/guests'

const FIRST = ['US', 'CA', 'GB', 'AU']

/**
 * A code inserted in the middle shifts the ids of all later countries and of their regions.
 */
const codes =
  `AD AE AF AG AI AL AM AO AR AS AT AU AW AX AZ BA BB BD BE BF BG BH BI BJ BL BM BN BO BQ BR BS BT BW BY
  BZ CA CC CD CF CG CH CI CK CL CM CN CO CR CU CV CW CX CY CZ DE DJ DK DM DO DZ EC EE EG EH ER ES ET FI FJ FK FM FO
  FR GA GB GD GE GF GG GH GI GL GM GN GP GQ GR GT GU GW GY HK HN HR HT HU ID IE IL IM IN IQ IR IS IT JE JM JO JP KE
  KG KH KI KM KN KP KR KW KY KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MF MG MH MK ML MM MN MO MP MQ MR MS MT
  MU MV MW MX MY MZ NA NC NE NF NG NI NL NO NP NR NU NZ OM PA PE PF PG PH PK PL PM PN PR PS PT PW PY QA RE RO RS RU
  RW SA SB SC SD SE SG SH SI SJ SK SL SM SN SO SR SS ST SV SX SY SZ TC TD TG TH TJ TK TL TM TN TO TR TT TV TW TZ UA
  UG US UY UZ VA VC VE VG VI VN VU WF WS YE YT ZA ZM ZW`.split(/\s+/)

/**
 * A comma with white space separates regions, and the first space ends the abbreviation. So a name
 * can contain spaces but no comma.
 */
const regions: Record<string, string> = {
  US: `AL Alabama, AK Alaska, AZ Arizona, AR Arkansas, CA California, CO Colorado, CT Connecticut, DE Delaware,
    DC District of Columbia, FL Florida, GA Georgia, HI Hawaii, ID Idaho, IL Illinois, IN Indiana, IA Iowa, KS Kansas,
    KY Kentucky, LA Louisiana, ME Maine, MD Maryland, MA Massachusetts, MI Michigan, MN Minnesota, MS Mississippi,
    MO Missouri, MT Montana, NE Nebraska, NV Nevada, NH New Hampshire, NJ New Jersey, NM New Mexico, NY New York,
    NC North Carolina, ND North Dakota, OH Ohio, OK Oklahoma, OR Oregon, PA Pennsylvania, RI Rhode Island,
    SC South Carolina, SD South Dakota, TN Tennessee, TX Texas, UT Utah, VT Vermont, VA Virginia, WA Washington,
    WV West Virginia, WI Wisconsin, WY Wyoming`,
  CA: `AB Alberta, BC British Columbia, MB Manitoba, NB New Brunswick, NL Newfoundland and Labrador,
    NT Northwest Territories, NS Nova Scotia, NU Nunavut, ON Ontario, PE Prince Edward Island, QC Quebec,
    SK Saskatchewan, YT Yukon`,
  GB: 'ENG England, NIR Northern Ireland, SCT Scotland, WLS Wales',
  AU: `ACT Australian Capital Territory, NSW New South Wales, NT Northern Territory, QLD Queensland,
    SA South Australia, TAS Tasmania, VIC Victoria, WA Western Australia`,
}

/**
 * The id stays unique as long as a country has at most 100 regions. AU is country 12, so its
 * fourth region, Queensland, has 12 * 100 + 3 = 1203.
 */
const regionsOf = (code: string, country: number): CountryRegion[] =>
  (regions[code]?.split(/,\s+/) ?? []).map((text, index) => {
    const abbr = text.slice(0, text.indexOf(' '))
    return { id: country * 100 + index, regionid: abbr, regionname: text.slice(abbr.length + 1), abbr }
  })

const names = new Intl.DisplayNames('en', { type: 'region' })

/**
 * Countries outside FIRST share the rank 4 and are then sorted by name. indexOf alone would give
 * them -1 and put them at the top.
 */
const rank = ({ countryid }: CountryEntry) =>
  FIRST.includes(countryid) ? FIRST.indexOf(countryid) : FIRST.length

/** The most frequent countries come first, then the others by name. */
export const countries: CountryEntry[] = codes
  .map((countryid, index) => ({
    id: index + 1,
    countryid,
    countryname: names.of(countryid) ?? countryid,
    regions: regionsOf(countryid, index + 1),
  }))
  .sort((one, other) => rank(one) - rank(other) || one.countryname.localeCompare(other.countryname))

/** For comparing names that people write in different ways: "e-mail address", "Email Address", "E-MAIL". */
export const plain = (text = '') => text.toLowerCase().replaceAll(/[^\p{L}\d]/gu, '')

/**
 * These are additional names for the search; countryname keeps the long form.
 */
export const shortCountryNames: Record<string, string> = { US: 'USA', GB: 'UK' }

/**
 * Each country is found by code, full name and short name: "U.K." becomes "uk" and finds GB. A
 * country without a short name adds an empty key, which is why countryNamed must turn away text
 * that is empty once simplified. Accents are kept, so a name typed without them is not found.
 */
const countriesByName = new Map(
  countries.flatMap((country) =>
    [country.countryid, country.countryname, shortCountryNames[country.countryid]].map(
      (name) => [plain(name), country] as const,
    ),
  ),
)

/** Finds "France", "FR", "usa". */
export const countryNamed = (text?: string) => (plain(text) ? countriesByName.get(plain(text)) : undefined)
