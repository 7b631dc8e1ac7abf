/*
 * Saves the wedding date, both places and their visibility from a single form. The dates are
 * checked first, and an invalid one ends the request before anything is changed. Then `placeOf`
 * turns the form fields of each place into prefixed fields for one change of the wedding, `show`
 * sets the flags of the two website sections, and the date section receives the change of plans.
 */
import type { ServiceApp } from '../../../app'
import { countries } from '../../../records/catalogues/countries'
import { contentUserData } from '../../../records/classic/classicContent'
import type { Couple } from '../../../records/couple'
import { changeSection, changeWedding, placeIn } from '../../../records/facts'
import { sectionOf } from '../../../records/website'
import { fieldsOf, isDay, textOf } from '../../answers'

type Fields = Record<string, unknown>

/** The fields of a place. Some begin with its name, others with its first letter. */
function placeOf(couple: Couple, fields: Fields, name: 'ceremony' | 'reception', letter: 'c' | 'r') {
  const text = (field: string) => textOf(fields[field]) ?? ''
  // The stored values under the same names as the form fields, so that the two can be compared
  // field by field.
  const before = contentUserData(couple) as unknown as Fields
  const townFields = ['country', 'countryname', 'region', 'regionname'].map((field) => letter + field)
  // A single difference in the city, country or region makes the whole town count as changed,
  // because these fields are only replaced together.
  const isSameTown = [`${name}_city`, ...townFields].every((field) => text(field) === before[field])
  const country = text(`${letter}country`)
  // The region is searched only within the chosen country. If it is not found there, the region
  // name from the form is used instead.
  const region = countries
    .find(({ countryid }) => countryid === country)
    ?.regions.find(({ id }) => String(id) === text(`${letter}region`))
  const town = placeIn(text(`${name}_city`), region?.regionname ?? text(`${letter}regionname`), country)
  // The country name from the form counts only for the code `--`, and only if `placeIn` found no
  // name. For other codes without a name it is null.
  const countryname = town.countryname ?? (country === '--' ? textOf(fields[`${letter}countryname`]) : null)
  // For an unchanged town the town fields are left out altogether, so the change does not touch
  // them. Name, address lines and postal code are always included, and may be null.
  const place = {
    // The website also accepts regions that are not in the list.
    ...(!isSameTown && { ...town, countryname }),
    name: textOf(fields[`${name}_name`]),
    line1: textOf(fields[`${name}_addr1`]),
    line2: textOf(fields[`${name}_addr2`]),
    zip: textOf(fields[`${name}_zip`]),
  }
  // The letter goes in front of each key: `zip` becomes `czip` for the ceremony and `rzip` for the
  // reception. Without it, the second place would overwrite the first when both are spread into
  // one change.
  return Object.fromEntries(Object.entries(place).map(([field, value]) => [letter + field, value]))
}

function show({ website }: Couple, key: 'WEDDING_LOCATION' | 'RECEPTION_LOCATION', isShown: unknown): void {
  // Only the text `1` shows the place, so a missing field hides it. The draft gets the same value
  // as the published section.
  const hidden = isShown !== '1'
  Object.assign(sectionOf(website, key), { hidden, draft_hidden: hidden })
}

export function weddingDetailRoutes(app: ServiceApp): void {
  app.post('/users/registry/wedding_details', async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const { wedding_date: date, old_date, use_change_of_plans, change_of_plans_message } = fields
    const has_change_of_plans = use_change_of_plans === 'true'
    // The old date is required only with a change of plans. The error has status 200, so the page
    // can tell it from a success only by the message.
    if (!isDay(date) || (has_change_of_plans && !isDay(old_date))) {
      return context.json({ message: 'Please enter a valid date.' })
    }
    changeWedding(couple, {
      date,
      ...placeOf(couple, fields, 'ceremony', 'c'),
      ...placeOf(couple, fields, 'reception', 'r'),
    })
    show(couple, 'WEDDING_LOCATION', fields.ceremony_show)
    show(couple, 'RECEPTION_LOCATION', fields.reception_show)
    // The original date and the note are written together, and only if the old date is a valid
    // day. Otherwise both are left out of the change.
    changeSection(couple, 'WEDDING_DATE', {
      has_change_of_plans,
      ...(isDay(old_date) && { original_date: old_date, note_to_guests: textOf(change_of_plans_message) }),
    })
    return context.json({ message: 'Success' })
  })
}
