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
    couple.websiteExtras.contactEmail = email
    // The fields for guests are published like other drafts.
    const shown = { username: name, use_email: true, use_phone: phone !== null, phone }
    changeSectionDraft(couple, sectionOf(couple.website, 'CONTACT_US'), shown)
    return context.json({ data: {} })
  })
}
