import { changeNames } from '../../records/facts'
import type { ServiceApp } from '../../app'
import { storesEachField } from '../../middleware/storedFields'
import { fieldsOf, refuse } from '../answers'

const LONGEST_NAME = 50
const SHORTEST_PAGE_PASSWORD = 4
const roles = ['bride', 'groom', 'partner']

/** Names, notifications, privacy and the charity programme. */
export function accountSettingsRoutes(app: ServiceApp): void {
  app.post('/users/resources/yournames', storesEachField(), async (context) => {
    const fields = await fieldsOf(context)
    const text = (name: string) => String(fields[name] ?? '').trim()
    const names = ['r1', 'r2'].map((who) => ({
      fname: text(`${who}_fname`),
      mname: text(`${who}_mname`) || null,
      lname: text(`${who}_lname`),
      type: text(`${who}_type`) || null,
    }))
    // What is stored may stay, such as a missing role or a longer name.
    const { registrants } = context.var.couple.settings
    const hasRole = (type: string | null, index: number) =>
      roles.includes(type ?? '') || registrants[index]?.type === type
    if (names.some(({ fname, lname, type }, index) => !fname || !lname || !hasRole(type, index))) {
      return refuse(context, { names: ['Both of you need a first name, a last name and a role.'] })
    }
    const stored = registrants.flatMap(({ fname, mname, lname }) => [fname, mname, lname])
    const typed = names.flatMap(({ fname, mname, lname }) => [fname, mname ?? '', lname])
    if (typed.some((name) => name.length > LONGEST_NAME && !stored.includes(name))) {
      return refuse(context, { names: [`A name may not be longer than ${LONGEST_NAME} characters.`] })
    }
    changeNames(context.var.couple, names)
    return context.json({ data: {} })
  })

  app.get('/users/emails/preferences', (context) =>
    context.json({ data: { email_preferences: context.var.couple.classic.email_preferences } }),
  )

  /** The classic pages send "true" and expect "success". */
  app.post('/users/registry/hide', async (context) => {
    const { hide } = await fieldsOf(context)
    context.var.couple.user.hide = ['1', 'true'].includes(String(hide)) ? 1 : 0
    return ['true', 'false'].includes(String(hide)) ? context.text('success') : context.json({ data: {} })
  })

  app.post('/users/updatePassword', storesEachField(), async (context) => {
    const { usepw, password } = await fieldsOf(context)
    const chosen = usepw === '1' ? String(password ?? '') : null
    if (chosen !== null && chosen.length < SHORTEST_PAGE_PASSWORD) {
      return refuse(context, { password: ['The password must be at least 4 characters.'] })
    }
    context.var.couple.website.password = chosen
    return context.json({ data: {} })
  })

  app.post('/users/payment-type/status', (context) => {
    context.var.couple.settings.payment_type.use_wv_gives =
      context.req.query('use_wv_gives_status') === 'true'
    return context.json({ data: {} })
  })
}
