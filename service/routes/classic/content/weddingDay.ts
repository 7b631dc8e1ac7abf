import type { ServiceApp } from '../../../app'
import { countries } from '../../../records/catalogues/countries'
import type { Couple } from '../../../records/couple'
import { changeSection, changeWedding, placeIn } from '../../../records/facts'
import { sectionOf } from '../../../records/website'
import { fieldsOf, isDay, textOf } from '../../answers'

type Fields = Record<string, unknown>

/** The fields of a place. Some begin with its name, others with its first letter. */
function placeOf(fields: Fields, name: 'ceremony' | 'reception', letter: 'c' | 'r') {
  const text = (field: string) => textOf(fields[field]) ?? ''
  const country = text(`${letter}country`)
  const region = countries
    .find(({ countryid }) => countryid === country)
    ?.regions.find(({ id }) => String(id) === text(`${letter}region`))
  const town = placeIn(text(`${name}_city`), region?.regionname ?? text(`${letter}regionname`), country)
  const place = {
    ...town,
    countryname: town.countryname ?? (country === '--' ? textOf(fields[`${letter}countryname`]) : null),
    name: textOf(fields[`${name}_name`]),
    line1: textOf(fields[`${name}_addr1`]),
    line2: textOf(fields[`${name}_addr2`]),
    zip: textOf(fields[`${name}_zip`]),
  }
  return Object.fromEntries(Object.entries(place).map(([field, value]) => [letter + field, value]))
}

function show({ website }: Couple, key: 'WEDDING_LOCATION' | 'RECEPTION_LOCATION', isShown: unknown): void {
  const hidden = isShown !== '1'
  Object.assign(sectionOf(website, key), { hidden, draft_hidden: hidden })
}

export function weddingDetailRoutes(app: ServiceApp): void {
  app.post('/users/registry/wedding_details', async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const { wedding_date: date, old_date, use_change_of_plans, change_of_plans_message } = fields
    const has_change_of_plans = use_change_of_plans === 'true'
    if (!isDay(date) || (has_change_of_plans && !isDay(old_date))) {
      return context.json({ message: 'Please enter a valid date.' })
    }
    changeWedding(couple, {
      date,
      ...placeOf(fields, 'ceremony', 'c'),
      ...placeOf(fields, 'reception', 'r'),
    })
    show(couple, 'WEDDING_LOCATION', fields.ceremony_show)
    show(couple, 'RECEPTION_LOCATION', fields.reception_show)
    changeSection(couple, 'WEDDING_DATE', {
      has_change_of_plans,
      ...(isDay(old_date) && { original_date: old_date, note_to_guests: textOf(change_of_plans_message) }),
    })
    return context.json({ message: 'Success' })
  })
}
