/*
 * Turns the texts and places of a couple's website into the flat field names of the classic pages.
 * Sections of the website supply the change of plans, visibility of places, extra information and
 * hotels, while the wedding details supply dates and addresses. contentUserData joins these parts.
 * Links to partner stores and hotels and the list of countries are the same for all couples.
 */
import type {
  ChangeOfPlans,
  ContentUserData,
  PromotedLink,
  SupportedCountries,
  WeddingPlaces,
} from '@/shell/records/classicContent'
import { countries } from '../catalogues/countries'
import type { Couple } from '../couple'
import { contactPersonOf } from '../facts'
import { longDay } from '../moments'
import { withIds } from '../hotels'
import { sectionOf } from '../website'

/**
 * Maps a display name to a bare domain, without scheme or "www", because promoted adds both.
 */
type Service = Record<string, string>

const stores: Service = {
  'Crate & Barrel': 'crateandbarrel.com',
  Target: 'target.com',
  'Williams Sonoma': 'williams-sonoma.com',
  'West Elm': 'westelm.com',
  'Sur La Table': 'surlatable.com',
  REI: 'rei.com',
}
const hotelChains: Service = {
  Marriott: 'marriott.com',
  Hilton: 'hilton.com',
  'Holiday Inn': 'holidayinn.com',
  'Crowne Plaza': 'crowneplaza.com',
  'Best Western': 'bestwestern.com',
  Booking: 'booking.com',
}

/**
 * The class name takes the part of the domain before the first dot, so the kind "store" and a
 * domain "name.com" give "store-name". The styles have to use the same spelling.
 */
const promoted = (kind: string, partners: Service): PromotedLink[] =>
  Object.entries(partners).map(([name, site]) => ({
    name,
    link: `https://www.${site}/`,
    classname: `${kind}-${site.split('.')[0]}`,
  }))

/**
 * Region ids become strings here, as they do in place, so that a couple's region can be compared
 * with this list.
 */
export const countriesByCode: SupportedCountries = Object.fromEntries(
  countries.map(({ countryid, countryname, regions }) => [
    countryid,
    {
      name: countryname,
      regions: regions.map(({ id, regionname }) => ({ id: String(id), name: regionname })),
    },
  ]),
)

/** The script of the bookmarklet. It sends the URL of a store's page to the server. */
export const bookmarklet = (origin: string) =>
  `void window.open(${JSON.stringify(`${origin}/AddFromStore?`)} + new URLSearchParams({ link: location.href, name: document.title }), '_blank', 'noopener')`

/** The date in the formats of the classic pages: "6/12/2027", and in words. */
function weddingDate(date: string | null): Pick<ContentUserData, 'wedding_date' | 'wedding_date_str'> {
  if (!date) return { wedding_date: '', wedding_date_str: '' }
  const [year, month, day] = date.split('-').map(Number)
  return { wedding_date: `${month}/${day}/${year}`, wedding_date_str: longDay(date) }
}

/**
 * The original date decides whether there is anything to report; without it the result is null,
 * even if the flag is set. With a date but no flag, the entry is still returned and marked as
 * deleted.
 */
function changeOfPlans({ website }: Couple): ChangeOfPlans | null {
  const { has_change_of_plans, original_date, note_to_guests } =
    sectionOf(website, 'WEDDING_DATE').module_data ?? {}
  if (!original_date) return null
  return { message: note_to_guests ?? '', old_date: original_date, deleted: !has_change_of_plans }
}

/**
 * Builds the fields of one place under computed names. For the ceremony the letter is "c", so
 * detail.cline1 ends up in ceremony_addr1 and detail.ccity in ceremony_city. Country and region
 * fields keep the single letter as their prefix, as in ccountry and rregion.
 */
function place<Name extends 'ceremony' | 'reception'>({ detail, website }: Couple, name: Name) {
  const letter = name === 'ceremony' ? 'c' : 'r'
  const section = sectionOf(website, name === 'ceremony' ? 'WEDDING_LOCATION' : 'RECEPTION_LOCATION')
  const countryid = detail[`${letter}countryid`]
  // Without a known country there are no regions to search, so the region stays as typed text.
  const regions = countries.find((country) => country.countryid === countryid)?.regions ?? []
  const regionname = detail[`${letter}regionname`] ?? ''
  const regionid = detail[`${letter}regionid`]
  // Takes the first region that matches by name or by id. A match sends its id and empties the
  // typed name; otherwise the id is empty and the name is kept. The country works alike: a typed
  // name without an id gives "--" as the country, and no name gives "".
  const region = regions.find((one) => one.regionname === regionname || one.regionid === regionid)
  const countryname = detail[`${letter}countryname`] ?? ''
  return {
    [`${name}_show`]: Number(!section.hidden),
    [`${name}_name`]: detail[`${letter}name`] ?? '',
    [`${name}_addr1`]: detail[`${letter}line1`] ?? '',
    [`${name}_addr2`]: detail[`${letter}line2`] ?? '',
    [`${name}_city`]: detail[`${letter}city`] ?? '',
    [`${name}_zip`]: detail[`${letter}zip`] ?? '',
    // Names are only set if they were typed.
    [`${letter}country`]: countryid ?? (countryname && '--'),
    [`${letter}countryname`]: countryid ? '' : countryname,
    [`${letter}region`]: String(region?.id ?? ''),
    [`${letter}regionname`]: region ? '' : regionname,
  }
}

/**
 * The form has this many numbered rows, so further links are not passed on.
 */
const MOST_LINKS = 3
/**
 * Picks the numbered fields by their name pattern. Object.fromEntries loses the exact keys, which
 * is why contentUserData casts to this type.
 */
type MoreInformation = Pick<
  ContentUserData,
  Extract<keyof ContentUserData, 'txt_wedding_additional_info' | `additional_info_${string}`>
>

/**
 * Fills all three rows, also when there are fewer links. With one link, additional_info_name1 has
 * its name and additional_info_name2 is "". The flattening by one level leaves the name and value
 * pairs that Object.fromEntries needs.
 */
function moreInformation({ website }: Couple) {
  const { body, link = [] } = sectionOf(website, 'GUEST_RESOURCES').module_data ?? {}
  const rows = Array.from({ length: MOST_LINKS }, (_, row) => [
    [`additional_info_name${row + 1}`, link[row]?.link_name ?? ''],
    [`additional_info_link${row + 1}`, link[row]?.url ?? ''],
  ])
  return { txt_wedding_additional_info: body ?? '', ...Object.fromEntries(rows.flat()) }
}

/**
 * The class name is left out entirely when the link has no brand, rather than sent as an empty
 * field.
 */
export const registryLinks = ({ websiteExtras }: Couple) =>
  websiteExtras.registrylinks.map(({ name, link, brand }) => ({
    name,
    link,
    ...(brand && { classname: `store-${brand}` }),
  }))

/**
 * Hotels pass through withIds first, as the classic pages refer to them by id. A website without a
 * hotel list gives an empty array.
 */
export const hotelLinks = ({ website }: Couple) =>
  withIds(sectionOf(website, 'TRAVEL_AND_ACCOMMODATION').module_data?.schema ?? []).map(
    ({ id = 0, hotel_name, url, discount_code }) => ({
      id,
      name: hotel_name,
      link: url,
      code: discount_code,
    }),
  )

/** The texts of the couple's page, with the field names of the classic pages. */
export function contentUserData(couple: Couple): ContentUserData {
  const { detail, classic } = couple
  const contact = contactPersonOf(couple)
  // The keys of the places are computed, so the compiler cannot check them against WeddingPlaces.
  // After renaming a field there, place has to be adjusted by hand.
  return {
    ...weddingDate(detail.date),
    ...({ ...place(couple, 'ceremony'), ...place(couple, 'reception') } as unknown as WeddingPlaces),
    ...(moreInformation(couple) as MoreInformation),
    change_of_plans: changeOfPlans(couple),
    txt_greeting: detail.aboutcouple ?? '',
    contact_name: contact?.name ?? '',
    contact_phone: contact?.phone ?? '',
    contact_email: contact?.email ?? '',
    registryLinks: registryLinks(couple),
    hotelLinks: hotelLinks(couple),
    promotedPartners: promoted('store', stores),
    promotedHotels: promoted('hotel', hotelChains),
    registry_settings: classic.registry_settings,
  }
}
