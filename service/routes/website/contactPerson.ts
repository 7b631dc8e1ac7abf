import { contactPersonOf } from '../../records/facts'
import { changeSectionDraft } from '../../records/replies'
import { sectionOf } from '../../records/website'
import type { ServiceApp } from '../../app'
import { isEmailAddress } from '../../records/account'
import { fieldsOf, refuse, textOf } from '../answers'

export function contactPersonRoutes(app: ServiceApp): void {
  app.post('/users/resources/update-assistance', async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const [name, email, phone] = [
      textOf(fields.username),
      textOf(fields.emailAddress),
      textOf(fields.phoneNumber),
    ]
    if (!name) return refuse(context, { username: ['Please enter your name'] })
    if (!isEmailAddress(email)) return refuse(context, { emailAddress: ['Please enter your email'] })
    // The fields for guests are published like other drafts. What the website hides stays hidden until it is changed; a
    // hidden number is not even sent.
    const shown = {
      username: name,
      ...(email !== contactPersonOf(couple)?.email && { use_email: true }),
      ...('phoneNumber' in fields && { use_phone: phone !== null, phone }),
    }
    couple.websiteExtras.contactEmail = email
    changeSectionDraft(couple, sectionOf(couple.website, 'CONTACT_US'), shown)
    return context.json({ data: {} })
  })
}
