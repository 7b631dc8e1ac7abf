import { watch } from 'vue'
import { dayOf } from '@/shell/days'
import type { FormErrors } from '@/shell/forms/useForm'
import { editsIn, isSame, plain } from '@/shell/forms/values'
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

const kinds = ['ceremony', 'reception'] as const
const parts = Object.keys(placeFields.ceremony) as Part[]
/** The parts that a reception without a town gets from the ceremony. */
const town: Part[] = ['countryname', 'country', 'city', 'region', 'regionname']

const namesOf = (kind: PlaceKind) => Object.values(placeFields[kind])
const placeFieldNames = kinds.flatMap(namesOf)

/** The addresses, whose fields make sense only together. */
export const addresses = kinds.map((kind) => {
  const { name, ...address } = placeFields[kind]
  return { name, fields: [...Object.values(address), ...(kind === 'reception' ? (['rsamec'] as const) : [])] }
})

export const regionsOf = (country: string) => App.supportedCountries[country]?.regions ?? []

/** Copies parts of the ceremony's address to the reception. */
export function copyCeremony(places: PlaceTexts, copied = parts): void {
  for (const part of copied) places[placeFields.reception[part]] = places[placeFields.ceremony[part]]
}

const townOf = (places: PlaceTexts, kind: PlaceKind) => town.map((part) => places[placeFields[kind][part]])

const storedPlaces = (userData: ClassicUserData) =>
  Object.fromEntries(placeFieldNames.map((name) => [name, userData[name]])) as PlaceTexts

/**
 * The initial values of the form. If the reception has no town, that of the ceremony is suggested. Later, after `choices`
 * were made, an empty reception stays empty, and one that only has the same address stays a place of its own.
 */
export function initialValues(userData: ClassicUserData, choices?: WeddingForm): WeddingForm {
  const places = storedPlaces(userData)
  // "0" means that there is no country.
  for (const { country } of Object.values(placeFields)) if (places[country] === '0') places[country] = ''
  const rsamec =
    (choices?.rsamec ?? true) &&
    parts.every((part) => places[placeFields.ceremony[part]] === places[placeFields.reception[part]])
  if (!choices && !townOf(places, 'reception').some(Boolean)) copyCeremony(places, town)
  const plans = userData.change_of_plans
  return {
    ...places,
    wedding_date: normalizeDate(userData.wedding_date) ?? '',
    ceremony_show: Boolean(userData.ceremony_show),
    reception_show: Boolean(userData.reception_show),
    rsamec,
    use_change_of_plans: Boolean(plans && !plans.deleted),
    old_date: normalizeDate(plans?.old_date ?? '') ?? '',
    change_of_plans_message: plans?.message ?? '',
  }
}

/** Changes the town that was suggested for the reception with the ceremony's, unless the couple has edited it. */
export function useSuggestedTown(formData: WeddingForm): void {
  const receptionIn = (choices?: WeddingForm) => townOf(initialValues(App.userData, choices), 'reception')
  const isSuggested = () => !isSame(receptionIn(), receptionIn(formData))
  watch(
    () => townOf(formData, 'ceremony'),
    (_, before) => {
      if (isSuggested() && isSame(townOf(formData, 'reception'), before)) copyCeremony(formData, town)
    },
  )
}

/**
 * A region is selected from the country's list, or typed if there is no list. This removes the value of the other
 * field.
 */
function withRegion(places: PlaceTexts, kind: PlaceKind): PlaceTexts {
  const { country, region, regionname } = placeFields[kind]
  const regions = regionsOf(places[country])
  const isListed = regions.some(({ id }) => String(id) === String(places[region]))
  return { ...places, ...(!isListed && { [region]: '' }), ...(regions.length > 0 && { [regionname]: '' }) }
}

function changesIn(typed: WeddingForm, shown: WeddingForm) {
  const changed = Object.keys(editsIn(typed, shown))
  return (...names: string[]) => changed.some((name) => names.includes(name))
}

/** The addresses to save: an edited or suggested one as the form shows it, any other as the server has sent it. */
export function placesIn(typed: WeddingForm): PlaceTexts {
  const isNew = changesIn(typed, initialValues(App.userData, typed))
  const isEdited = changesIn(typed, initialValues(App.userData))
  let places = storedPlaces(App.userData)
  for (const kind of kinds) {
    const { country, region, regionname } = placeFields[kind]
    const names = namesOf(kind)
    if (isNew(...names, 'rsamec')) for (const name of names) places[name] = typed[name]
    if (isEdited(country, region, regionname)) places = withRegion(places, kind)
  }
  if (typed.rsamec && isNew(...placeFieldNames, 'rsamec')) copyCeremony(places)
  return places
}

const comparable = (places: PlaceTexts) => plain(kinds.reduce(withRegion, places)) as PlaceTexts

/** Whether the values of the form differ from the record. */
export function differsFrom(
  userData: ClassicUserData,
  typed: WeddingForm,
  places = placesIn(typed),
): boolean {
  const [sent, stored] = [comparable(places), comparable(storedPlaces(userData))]
  // The name of a listed country is not part of the form, and can be missing in the record.
  const compared = placeFieldNames.filter((name) =>
    Object.values(placeFields).every(
      ({ country, countryname }) => name !== countryname || !(places[country] in App.supportedCountries),
    ),
  )
  const shown = initialValues(userData)
  return (
    compared.some((name) => sent[name] !== stored[name]) ||
    typed.wedding_date !== shown.wedding_date ||
    typed.ceremony_show !== shown.ceremony_show ||
    typed.reception_show !== shown.reception_show ||
    typed.use_change_of_plans !== shown.use_change_of_plans ||
    (typed.use_change_of_plans &&
      (typed.old_date !== shown.old_date || typed.change_of_plans_message !== shown.change_of_plans_message))
  )
}

const FIRST_DAY = '1900-01-01'
/** An incomplete year ("0027") is not a date yet. */
const isDay = (text: string) => dayOf(text) >= FIRST_DAY

/** In a country without a list of regions, sign-up and website accept a town without a region. */
function isWithoutRegion({ ccountry }: PlaceTexts): boolean {
  const saved = initialValues(App.userData)
  const isSaved = saved.ccountry === ccountry && saved.ceremony_city && !saved.cregion && !saved.cregionname
  return Boolean(isSaved) && regionsOf(ccountry).length === 0
}

/**
 * Marks missing values. The place of the reception is optional, and a change of plans that was announced on the website
 * can have no note.
 */
export function missingIn(typed: WeddingForm): FormErrors<WeddingForm> {
  const places = placesIn(typed)
  const { ceremony_city, cregion, cregionname } = places
  const { change_of_plans: plans } = App.userData
  const isNoteOptional = !typed.use_change_of_plans || (plans && !plans.deleted && !plans.message)
  const text = getString('lbl_field_missing')
  return {
    wedding_date: !isDay(typed.wedding_date) && text,
    old_date: typed.use_change_of_plans && !isDay(typed.old_date) && text,
    change_of_plans_message: !isNoteOptional && !typed.change_of_plans_message.trim() && text,
    ceremony_city: !ceremony_city.trim() && text,
    cregion: !cregion && !cregionname.trim() && !isWithoutRegion(places) && text,
  }
}
