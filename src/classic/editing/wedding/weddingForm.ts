import { dayOf } from '@/shell/days'
import type { FormErrors } from '@/shell/forms/useForm'
import type { ClassicUserData } from '@/shell/records/classic'
import type { WeddingPlaces } from '@/shell/records/classicContent'
import { normalizeDate } from '../../forms/normalizeDate'
import { App } from '../../shell/app'
import { getString } from '../../shell/texts'

export type PlaceKind = 'ceremony' | 'reception'

/** The names of the address fields of both places, so that they can be compared and copied. */
export const placeFields = {
  ceremony: {
    name: 'ceremony_name',
    country: 'ccountry',
    countryname: 'ccountryname',
    addr1: 'ceremony_addr1',
    addr2: 'ceremony_addr2',
    city: 'ceremony_city',
    region: 'cregion',
    regionname: 'cregionname',
    zip: 'ceremony_zip',
  },
  reception: {
    name: 'reception_name',
    country: 'rcountry',
    countryname: 'rcountryname',
    addr1: 'reception_addr1',
    addr2: 'reception_addr2',
    city: 'reception_city',
    region: 'rregion',
    regionname: 'rregionname',
    zip: 'reception_zip',
  },
} as const

type Part = keyof typeof placeFields.ceremony
type PlaceTexts = Omit<WeddingPlaces, 'ceremony_show' | 'reception_show'>

export interface WeddingForm extends PlaceTexts {
  wedding_date: string
  ceremony_show: boolean
  reception_show: boolean
  /** The reception has the same place as the ceremony. */
  rsamec: boolean
  use_change_of_plans: boolean
  /** The date before the change of plans. */
  old_date: string
  change_of_plans_message: string
}

export const OTHER_COUNTRY = '--'

const parts = Object.keys(placeFields.ceremony) as Part[]
/** The parts that a reception without them gets from the ceremony. */
const town: Part[] = ['countryname', 'country', 'city', 'region', 'regionname']

export const regionsOf = (country: string) => App.supportedCountries[country]?.regions ?? []

/** Copies parts of the ceremony's address to the reception. */
export function copyCeremony(places: PlaceTexts, copied = parts): void {
  for (const part of copied) places[placeFields.reception[part]] = places[placeFields.ceremony[part]]
}

const isSamePlace = (places: PlaceTexts) =>
  parts.every((part) => places[placeFields.ceremony[part]] === places[placeFields.reception[part]])

/**
 * A region is selected from the country's list, or typed if there is no list. This removes the value of the other
 * field. "0" means that there is no country.
 */
function withRegions<Places extends PlaceTexts>(places: Places): Places {
  const cleaned = { ...places }
  for (const { country, region, regionname } of Object.values(placeFields)) {
    if (places[country] === '0') cleaned[country] = ''
    const regions = regionsOf(places[country])
    if (!regions.some(({ id }) => String(id) === String(places[region]))) cleaned[region] = ''
    if (regions.length > 0) cleaned[regionname] = ''
  }
  return cleaned
}

/** The addresses to save. If both places are the same, the reception gets the address of the ceremony. */
export function placesIn(typed: WeddingForm): WeddingForm {
  const places = { ...typed }
  if (typed.rsamec) copyCeremony(places)
  return withRegions(places)
}

export const placeFieldNames = Object.values(placeFields).flatMap((fields) => Object.values(fields))

const storedPlaces = (userData: ClassicUserData) =>
  withRegions(Object.fromEntries(placeFieldNames.map((name) => [name, userData[name]])) as PlaceTexts)

/** The initial values of the form. */
export function initialValues(userData: ClassicUserData): WeddingForm {
  const places = storedPlaces(userData)
  const rsamec = isSamePlace(places)
  copyCeremony(
    places,
    town.filter((part) => !places[placeFields.reception[part]]),
  )
  const plans = userData.change_of_plans
  return {
    ...withRegions(places),
    wedding_date: normalizeDate(userData.wedding_date) ?? '',
    ceremony_show: Boolean(userData.ceremony_show),
    reception_show: Boolean(userData.reception_show),
    rsamec,
    use_change_of_plans: Boolean(plans && !plans.deleted),
    old_date: normalizeDate(plans?.old_date ?? '') ?? '',
    change_of_plans_message: plans?.message ?? '',
  }
}

/** Whether the values of the form differ from the record. */
export function differsFrom(userData: ClassicUserData, typed: WeddingForm): boolean {
  const [places, before] = [placesIn(typed), storedPlaces(userData)]
  // The name of a listed country is not part of the form, and can be missing in the record.
  const compared = placeFieldNames.filter((name) =>
    Object.values(placeFields).every(
      ({ country, countryname }) => name !== countryname || !(places[country] in App.supportedCountries),
    ),
  )
  if (compared.some((name) => places[name].trim() !== before[name].trim())) return true
  const stored = initialValues(userData)
  return (
    typed.wedding_date !== stored.wedding_date ||
    typed.ceremony_show !== stored.ceremony_show ||
    typed.reception_show !== stored.reception_show ||
    typed.use_change_of_plans !== stored.use_change_of_plans ||
    (typed.use_change_of_plans &&
      (typed.old_date !== stored.old_date ||
        typed.change_of_plans_message !== stored.change_of_plans_message))
  )
}

const FIRST_DAY = '1900-01-01'
/** An incomplete year ("0027") is not a date yet. */
const isDay = (text: string) => dayOf(text) >= FIRST_DAY

/**
 * Marks missing values. The place of the reception is optional, and a change of plans that was announced on the website
 * can have no note.
 */
export function missingIn(typed: WeddingForm): FormErrors<WeddingForm> {
  const { ceremony_city, cregion, cregionname } = withRegions(typed)
  const { change_of_plans: plans } = App.userData
  const isNoteOptional = !typed.use_change_of_plans || (plans && !plans.deleted && !plans.message)
  const text = getString('lbl_field_missing')
  return {
    wedding_date: !isDay(typed.wedding_date) && text,
    old_date: typed.use_change_of_plans && !isDay(typed.old_date) && text,
    change_of_plans_message: !isNoteOptional && !typed.change_of_plans_message.trim() && text,
    ceremony_city: !ceremony_city.trim() && text,
    cregion: !cregion && !cregionname.trim() && text,
  }
}
