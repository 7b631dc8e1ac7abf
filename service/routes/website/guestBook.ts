import { sectionOf } from '../../records/website'
import type { ServiceApp } from '../../app'
import { isEmailAddress } from '../../records/account'
import { fieldsOf, forbidden, refuse, textOf } from '../answers'

const LONGEST_MESSAGE = 2_000
const LONGEST_NAME = 100

export function guestBookRoutes(app: ServiceApp): void {
  app.post('/resources/update-guestbook', async (context) => {
    const { website, websiteExtras } = context.var.couple
    const fields = await fieldsOf(context)
    const [message, name] = [textOf(fields.message), textOf(fields.name)]
    const isOpen = fields.siteId === website.site.id && !sectionOf(website, 'GUEST_BOOK').hidden
    if (!isOpen || !fields.token) return forbidden(context)
    if (!message) return refuse(context, { message: ['Please enter your message'] })
    if (message.length > LONGEST_MESSAGE) {
      return refuse(context, { message: ['The message may not be longer than 2,000 characters.'] })
    }
    if (!name) return refuse(context, { name: ['Please enter your name'] })
    if (!isEmailAddress(fields.email)) return refuse(context, { email: ['Please enter your email'] })

    // The entries are public, so they do not contain the e-mail address.
    const id = ++websiteExtras.lastSignatureId
    websiteExtras.guest_book.unshift({
      id,
      name: name.slice(0, LONGEST_NAME),
      message,
      created_at: new Date().toISOString(),
    })
    return context.json({ data: websiteExtras.guest_book })
  })

  app.post('/users/resources/guest-book-trash', async (context) => {
    const { website, websiteExtras } = context.var.couple
    const { guestBookId, siteId } = await fieldsOf(context)
    if (siteId !== website.site.id) return forbidden(context)
    websiteExtras.guest_book = websiteExtras.guest_book.filter(({ id }) => id !== guestBookId)
    return context.json({ data: {} })
  })
}
