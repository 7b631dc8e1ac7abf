import type { Context } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import type { Couples } from '../../couples'
import { isSameAddress } from '../../records/account'
import { userReply } from '../../records/replies'
import { createSignedUpCouple, signupErrors, signupSettings, signupStartData } from '../../records/signup'
import type { ServiceApp, ServiceEnv } from '../../app'
import { isSignedIn, requirePageToken, signIn, wantsJson } from '../../session'
import { fieldsOf, notFound, refuse } from '../answers'
import { webPage } from '../webForm'

const VISITOR = 'wv_visitor'

/** The pictures of the sign-up: each step gets an illustration. */
const scenes: Record<string, string> = {
  WV_Step1_Couple: 'couple',
  WV_Step2_Couple: 'garden',
  WV_Step3_Couple: 'coast',
  WV_Step3_Anniversary: 'table',
  WV_Step4_Couple: 'sailing',
  WV_Step5_Couple: 'city',
  WV_Step6_Couple: 'mountains',
  'registry-type-honeymoon': 'coast',
  'registry-type-home': 'table',
  'registry-type-wedding_fund': 'cake',
  'registry-type-other': 'gifts',
}

export function signupRoutes(app: ServiceApp, couples: Couples): void {
  /** Accounts that were created before the visitor has signed up, by the id in the visitor's cookie. */
  const shellAccounts = new Map<string, Record<string, unknown> & { id: number }>()
  const visitorOf = (context: Context<ServiceEnv>) => getCookie(context, VISITOR) ?? ''
  const freeId = () => Math.max(couples.nextId(), ...[...shellAccounts.values()].map(({ id }) => id + 1))
  const isTaken = (address: string) =>
    couples.find(({ email }) => isSameAddress(email, address)) !== undefined

  app.get('/assets/img/signup/:name', (context) => {
    const name = context.req.param('name').replace(/(@2x)?\.\w+$/, '')
    const scene = Object.hasOwn(scenes, name) ? scenes[name] : 'coast'
    return context.redirect(`/images/scenes/${scene}.svg`)
  })

  function start(context: Context<ServiceEnv>) {
    const { origin } = new URL(context.req.url)
    const data = signupStartData(origin, shellAccounts.get(visitorOf(context)))
    const answer = { data, site_settings: signupSettings }
    return wantsJson(context) ? context.json({ data: answer }) : webPage(context, 'signup-wizard', answer)
  }
  app.get('/signup', start)
  app.get('/signup/*', start)
  app.get('/login', (context) =>
    context.redirect(
      isSignedIn(context)
        ? '/our-registry'
        : `/?${new URLSearchParams({ signin: 'true', ...context.req.query() })}`,
    ),
  )

  app.post('/signup/check-email', requirePageToken, async (context) => {
    const { email } = await fieldsOf(context)
    if (isTaken(String(email).trim()))
      return refuse(context, { email: ['The email has already been taken.'] })
    return context.json({ data: {} })
  })

  function createAccount(context: Context<ServiceEnv>, fields: Record<string, unknown>, id: number) {
    const errors = signupErrors(fields, isTaken)
    if (Object.keys(errors).length) return refuse(context, errors)
    const couple = createSignedUpCouple(id, fields)
    couples.add(couple)
    signIn(context, couple)
    return context.json({ data: { user: userReply(couple) } })
  }

  app.post('/signup', requirePageToken, async (context) => {
    const fields = await fieldsOf(context)
    if (!context.req.query('fromApp') && !fields.recaptcha_token) {
      return refuse(context, { recaptcha_token: ['Please try again.'] })
    }
    return createAccount(context, fields, freeId())
  })

  /** Completes the visitor's own shell account, once; nobody else's, whatever id is sent. */
  app.post('/signup/update', requirePageToken, async (context) => {
    const fields = await fieldsOf(context)
    const shell = shellAccounts.get(visitorOf(context))
    if (!shell || shell.id !== Number(fields.user_id)) return notFound(context)
    const answer = createAccount(context, fields, shell.id)
    if (answer.ok) shellAccounts.delete(visitorOf(context))
    return answer
  })

  /** Creates an account for the visitor with the answers so far. */
  app.post('/local-service/shell-account', async (context) => {
    const visitor = crypto.randomUUID()
    const shell = { ...(await fieldsOf(context)), id: freeId() }
    shellAccounts.set(visitor, shell)
    setCookie(context, VISITOR, visitor, { path: '/', httpOnly: true, sameSite: 'Lax' })
    return context.json({ data: { visitor, id: shell.id } })
  })
}
