import { dayOf } from '@/shell/days'
import type { FormErrors } from '@/shell/forms/useForm'
import type { ClassicUserData } from '@/shell/records/classic'
import type { WeddingPlaces } from '@/shell/records/classicContent'
import { normalizeDate } from '../../forms/normalizeDate'
import { App } from '../../shell/app'

export type PlaceKind = 'ceremony' | 'reception'

/** The names of a place's fields, part by part, so that the two places can be compared and copied. */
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
  /** The reception is where the ceremony is. */
  rsamec: boolean
  use_change_of_plans: boolean
  /** The day before the change of plans. */
  old_date: string
  change_of_plans_message: string
}

export const OTHER_COUNTRY = '--'

const parts = Object.keys(placeFields.ceremony) as Part[]
/** What a reception place without them takes from the ceremony. */
const town: Part[] = ['countryname', 'country', 'city', 'region', 'regionname']

export const regionsOf = (country: string) => App.supportedCountries[country]?.regions ?? []

/** Copies parts of the ceremony's place into the reception's. */
export function copyCeremony(places: PlaceTexts, copied = parts): void {
  for (const part of copied) places[placeFields.reception[part]] = places[placeFields.ceremony[part]]
}

const isSamePlace = (places: PlaceTexts) =>
  parts.every((part) => places[placeFields.ceremony[part]] === places[placeFields.reception[part]])

/**
 * A region is chosen from its country's list, or typed where there is none; what is left over of the other goes.
 * "0" is no country.
 */
export function withRegions<Places extends PlaceTexts>(places: Places): Places {
  const cleaned = { ...places }
  for (const { country, region, regionname } of Object.values(placeFields)) {
    if (places[country] === '0') cleaned[country] = ''
    const regions = regionsOf(places[country])
    if (!regions.some(({ id }) => String(id) === String(places[region]))) cleaned[region] = ''
    if (regions.length > 0) cleaned[regionname] = ''
  }
  return cleaned
}

/** The places as they are saved: while the reception is where the ceremony is, only the ceremony's place counts. */
export function placesIn(typed: WeddingForm): WeddingForm {
  const places = { ...typed }
  if (typed.rsamec) copyCeremony(places)
  return withRegions(places)
}

export const placeFieldNames = Object.values(placeFields).flatMap((fields) => Object.values(fields))

const storedPlaces = (userData: ClassicUserData) =>
  withRegions(
    Object.fromEntries(placeFieldNames.map((name) => [name, String(userData[name] ?? '')])) as PlaceTexts,
  )

/** The form as it opens over the couple's record. */
export function openedWith(userData: ClassicUserData): WeddingForm {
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
    ceremony_show: Number(userData.ceremony_show) === 1,
    reception_show: Number(userData.reception_show) === 1,
    rsamec,
    use_change_of_plans: Boolean(plans && !plans.deleted),
    old_date: normalizeDate(plans?.old_date ?? '') ?? '',
    change_of_plans_message: plans?.message ?? '',
  }
}

/** Whether the couple's record holds something else than the form. */
export function differsFrom(userData: ClassicUserData, typed: WeddingForm): boolean {
  const [places, before] = [placesIn(typed), storedPlaces(userData)]
  // The name of a listed country is not typed, and may stand in the record or not.
  const compared = placeFieldNames.filter((name) =>
    Object.values(placeFields).every(
      ({ country, countryname }) => name !== countryname || !(places[country] in App.supportedCountries),
    ),
  )
  if (compared.some((name) => places[name].trim() !== before[name].trim())) return true
  const stored = openedWith(userData)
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
/** A half-typed year ("0027") is no date yet. */
const isDay = (text: string) => dayOf(text) >= FIRST_DAY

/** What is missing. The reception may stay open. */
export function missingIn(typed: WeddingForm): FormErrors<WeddingForm> {
  const { ceremony_city, cregion, cregionname } = withRegions(typed)
  return {
    wedding_date: !isDay(typed.wedding_date),
    old_date: typed.use_change_of_plans && !isDay(typed.old_date),
    change_of_plans_message: typed.use_change_of_plans && !typed.change_of_plans_message.trim(),
    ceremony_city: !ceremony_city.trim(),
    cregion: !cregion && !cregionname.trim(),
  }
}
