import type { Registrant } from '@/shell/records/contact'
import type { SiteModuleContents, SiteModuleKey } from '@/shell/records/site'
import type { ContactPerson } from '@/shell/records/website'
import { countries } from './catalogues/countries'
import type { Couple } from './couple'
import { currencies } from './money/money'
import type { StoredPhone } from './twoFactor'
import { sectionOf } from './website'

export const firstNames = ({ settings }: Couple) => settings.registrants.map(({ fname }) => fname ?? '')

/** "Ana & Ben" */
export const namesOf = (couple: Couple) => firstNames(couple).filter(Boolean).join(' & ')

export function changeNames({ settings }: Couple, names: Partial<Registrant>[]): void {
  settings.registrants = settings.registrants.map((one, index) => ({ ...one, ...names[index] }))
}

export function currencyOf({ settings }: Couple) {
  const code = settings.payment_type.currencycode ?? 'USD'
  const known = currencies.find((currency) => currency.code === code)
  return { code, symbol: known?.symbol ?? '$', name: known?.name ?? code }
}

export const countryOf = ({ settings }: Couple) => settings.payment_type.countrycode ?? 'US'

/** "+1 8315550142" */
export const phoneText = (phone: StoredPhone) =>
  phone.phone_number && `+${phone.country_code} ${phone.phone_number}`

/** The URL of the website. Without a path of its own it contains the id. */
export const sitePath = ({ user, website }: Couple) => `/site/${user.path ?? website.site.id}`

export const isAnniversary = ({ website }: Couple) => website.site.life_event === 'ANNIVERSARY'

/** Sets fields of the wedding, both in the draft and in the published version. */
export function changeWedding({ detail }: Couple, fields: Partial<Couple['detail']>): void {
  for (const [field, value] of Object.entries(fields)) {
    Object.assign(detail, { [field]: value }, `draft_${field}` in detail && { [`draft_${field}`]: value })
  }
}

/** Sets fields of a section, both in the draft and in the published version. */
export function changeSection<Key extends SiteModuleKey>(
  { website }: Couple,
  key: Key,
  fields: Partial<SiteModuleContents[Key]>,
): void {
  const section = sectionOf(website, key)
  section.module_data = { ...section.module_data, ...fields } as typeof section.module_data
  section.draft_module_data = { ...section.draft_module_data, ...fields } as typeof section.module_data
  section.updated_at = new Date().toISOString()
}

export function contactPersonOf({ website, websiteExtras }: Couple): ContactPerson | null {
  const { username, phone } = sectionOf(website, 'CONTACT_US').draft_module_data ?? {}
  return username ? { name: username, email: websiteExtras.contactEmail, phone: phone ?? null } : null
}

const countryNames = new Intl.DisplayNames('en', { type: 'region', fallback: 'none' })

/** The name of a country that is not in the list of countries, such as Kosovo. */
const unlistedCountry = (code: string) => (/^[A-Z]{2}$/.test(code) && countryNames.of(code)) || null

/**
 * The town of a place. The region can be a code or a name. For countries without regions, forms and maps send the
 * city or the country's code instead.
 */
export function placeIn(city: string, region: string, countryid: string) {
  const country = countries.find((one) => one.countryid === countryid)
  const known = country?.regions.find(({ regionid, regionname, abbr }) =>
    [regionid, regionname, abbr].includes(region),
  )
  const unlisted = [city, countryid, ''].includes(region) ? null : region
  return {
    city: city || null,
    regionid: known ? String(known.regionid) : unlisted,
    regionname: known?.regionname ?? unlisted,
    countryid: country?.countryid ?? null,
    countryname: country?.countryname ?? unlistedCountry(countryid),
  }
}

export const ceremonyIn = (...town: Parameters<typeof placeIn>): Partial<Couple['detail']> =>
  Object.fromEntries(Object.entries(placeIn(...town)).map(([field, value]) => [`c${field}`, value]))
