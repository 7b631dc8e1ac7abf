/*
 * Stores three texts of the couple's page: the greeting, the contact person and the information
 * for guests with its links. The handlers read the form, refuse what is too long or incomplete,
 * and only then write to the couple's record. Contact and guest information are first compared
 * with what is stored, because the website keeps details that these forms do not send.
 */
import { changeSection, changeWedding, contactPersonOf } from '../../../records/facts'
import { sectionOf } from '../../../records/website'
import type { ServiceApp } from '../../../app'
import { storesEachField } from '../../../middleware/storedFields'
import { isEmailAddress } from '../../../records/account'
import { fieldsOf, linkOf, refuse, textOf } from '../../answers'

const LONGEST_TEXT = 5_000
const LINKS = [1, 2, 3]

export function textRoutes(app: ServiceApp): void {
  app.post('/users/registry/greeting', storesEachField(), async (context) => {
    // A missing field counts as an empty greeting. Spaces at the ends are removed before the
    // length is checked, so they do not count towards the limit.
    const greeting = String((await fieldsOf(context)).greeting ?? '').trim()
    if (greeting.length > LONGEST_TEXT) {
      return refuse(context, { greeting: ['The greeting may not be longer than 5,000 characters.'] })
    }
    changeWedding(context.var.couple, { aboutcouple: greeting })
    return context.json({ message: 'Success', error: null, data: { greeting } })
  })

  // The two routes below report errors as plain text, with status 200.
  app.post('/SendInfo/contact', storesEachField(), async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const [username, email, phone] = [
      textOf(fields.contact_name),
      textOf(fields.contact_email),
      textOf(fields.contact_phone),
    ]
    if (!username || !(email || phone)) return context.text('Please enter a name, and a phone or an e-mail.')
    if (email && !isEmailAddress(email)) return context.text('The e-mail address is not valid.')
    // The website can hide a number or an address. It stays hidden until it is changed.
    const before = contactPersonOf(couple)
    // `before` has to be read above this line, since the comparisons below need the old values.
    couple.websiteExtras.contactEmail = email
    // Spreading `false` adds no keys, so an unchanged phone or e-mail leaves its `use_` flag out
    // of the change. `|| null` makes a stored empty string equal to an empty form field. A cleared
    // phone is written as null with `use_phone` false, and a new one switches the flag on.
    changeSection(couple, 'CONTACT_US', {
      username,
      ...(phone !== (before?.phone || null) && { phone, use_phone: phone !== null }),
      ...(email !== (before?.email || null) && { use_email: email !== null }),
    })
    return context.text('success')
  })

  app.post('/SendInfo/wedding_info', storesEachField(), async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const body = textOf(fields.wedding_more_info) ?? ''
    if (body.length > LONGEST_TEXT) return context.text('The text may not be longer than 5,000 characters.')
    const stored = sectionOf(couple.website, 'GUEST_RESOURCES').module_data?.link ?? []
    // An empty array drops a row, which closes gaps in the list. The description is looked up by
    // address first, so a link moved from row 2 to row 1 takes its description along; a new
    // address inherits the description of the link that was in its row.
    const link = LINKS.flatMap((row) => {
      const [link_name, url] = [textOf(fields[`wed_info_name${row}`]), linkOf(fields[`wed_info_link${row}`])]
      const before = stored[row - 1]
      // An untouched row returns the stored entry itself. This also keeps an entry without a name
      // or address, which the last check would drop.
      if (before && (before.link_name || null) === link_name && (before.url || null) === url) return [before]
      // Keeps the description of a link, which only the website has.
      const { description = '' } = stored.find((one) => one.url === url) ?? before ?? {}
      return link_name && url ? [{ link_name, url, description }] : []
    })
    // The website can have more links than the classic page.
    changeSection(couple, 'GUEST_RESOURCES', { body, link: [...link, ...stored.slice(LINKS.length)] })
    return context.text('success')
  })
}
