/*
 * Saves the couple's own edits to the greeting, the wedding date and the two places as drafts.
 * Each handler reads the form, refuses it before changing anything if a required value is missing
 * or invalid, and then writes to the couple of the current request. The date goes through its
 * website section, while the greeting and the places go straight to `couple.detail`.
 */
import { placeIn } from '../../records/facts'
import { changeSectionDraft } from '../../records/replies'
import { sectionOf } from '../../records/website'
import type { ServiceApp } from '../../app'
import { fieldsOf, isDay, refuse, textOf } from '../answers'

/** Routes for the greeting, the date and the two places. */
export function weddingDayRoutes(app: ServiceApp): void {
  app.post('/users/resources/update-aboutcouple-details', async (context) => {
    const aboutcouple = textOf((await fieldsOf(context)).aboutcouple)
    if (!aboutcouple) return refuse(context, { aboutcouple: ['The greeting is required.'] })
    Object.assign(context.var.couple.detail, { draft_aboutcouple: aboutcouple, is_aboutcouple_html: 0 })
    return context.json({ data: {} })
  })

  app.post('/users/update_draft_date_and_time', async (context) => {
    const { couple } = context.var
    const { date, has_change_of_plans, original_date, title, note_to_guests } = await fieldsOf(context)
    // `original_date` counts only with a change of plans; without one, even an invalid value
    // passes. Both failures are reported under `date`.
    if (!isDay(date) || (has_change_of_plans && !isDay(original_date))) {
      return refuse(context, { date: ['Please enter a valid date.'] })
    }
    const section = sectionOf(couple.website, 'WEDDING_DATE')
    // Without a change of plans, `false` is spread here, which adds no keys.
    changeSectionDraft(couple, section, {
      date,
      has_change_of_plans: Boolean(has_change_of_plans),
      ...(Boolean(has_change_of_plans) && {
        original_date,
        title: textOf(title),
        note_to_guests: textOf(note_to_guests),
      }),
    })
    couple.detail.date_coming_soon = section.draft_hidden
    return context.json({ data: {} })
  })

  // The prefix and the key together make the field name: `zip` becomes `draft_czip` for the
  // ceremony and `draft_rzip` for the reception.
  for (const [place, prefix] of Object.entries({ ceremony: 'draft_c', reception: 'draft_r' })) {
    app.post(`/users/resources/update-${place}`, async (context) => {
      const fields = await fieldsOf(context)
      const city = textOf(fields.city)
      if (!city) return refuse(context, { city: ['Please enter city'] })
      const country = textOf(fields.countryCode)
      const town = placeIn(city, textOf(fields.province) ?? '', country ?? '')
      const address = {
        ...town,
        countryname: town.countryname ?? country,
        name: textOf(fields.name),
        line1: textOf(fields.address1),
        line2: textOf(fields.address2),
        zip: textOf(fields.postalCode),
      }
      // Keys with an undefined value are written too, so an omitted address line does not keep its
      // former text.
      for (const [field, value] of Object.entries(address)) {
        Object.assign(context.var.couple.detail, { [prefix + field]: value })
      }
      return context.json({ data: {} })
    })
  }
}
