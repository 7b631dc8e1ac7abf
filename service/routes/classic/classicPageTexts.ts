import type { ServiceApp } from '../../app'
import { fieldsOf, refuse } from '../answers'

const LONGEST_GREETING = 5_000

/** What the couple's page tells its guests, as the classic pages save it. */
export function classicPageTextRoutes(app: ServiceApp): void {
  app.post('/users/registry/greeting', async (context) => {
    const greeting = String((await fieldsOf(context)).greeting ?? '').trim()
    if (greeting.length > LONGEST_GREETING) {
      return refuse(context, { greeting: ['The greeting may not be longer than 5,000 characters.'] })
    }
    context.var.couple.detail.aboutcouple = greeting
    return context.json({ message: 'Success', error: null, data: { greeting } })
  })
}
