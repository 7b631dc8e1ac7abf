import { createHash } from 'node:crypto'
import type { Context } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { html } from 'hono/html'
import type { ServiceEnv } from '../app'
import type { Couple } from '../records/couple'
import { isSignedIn } from '../session'
import { fieldsOf } from './answers'
import { guestPage } from './guestPages'
import { field, formLook } from './pageForm'

type Visit = Context<ServiceEnv>

/** The password protection of pages for guests. */
interface Lock {
  host: Couple
  /** Sets a cookie after the password was entered. It becomes invalid when the password changes. */
  cookie: string
  password: string | null
}

/** The website's page password. */
export const websiteLock = (host: Couple): Lock => ({
  host,
  cookie: `wv_guest_key_${host.account.id}`,
  password: host.website.password,
})

/** The password for the RSVP form and the contact collector. */
export const rsvpLock = (host: Couple): Lock => ({
  host,
  cookie: `wv_rsvp_key_${host.account.id}`,
  password: host.guests.settings.rsvp_password,
})

const keyOf = (password: unknown) => createHash('sha256').update(String(password)).digest('hex')

export const isOwnPage = (context: Visit, host: Couple) =>
  context.var.couple === host && isSignedIn(context) && !context.var.session?.awaitedCode

export const isUnlocked = (context: Visit, { cookie, password }: Lock) =>
  !password || getCookie(context, cookie) === keyOf(password)

function askForPassword(host: Couple, filledIn: [string, unknown][], wrong?: string): string {
  const form = html`${formLook}
    <form method="post">
      ${filledIn.map(([name, value]) => html`<input type="hidden" name="${name}" value="${String(value)}" />`)}
      ${field({ name: 'password', label: 'Password', type: 'password', wrong })}
      <button>Enter</button>
    </form>`
  return guestPage(
    host,
    'A Private Page',
    'Please enter the password from your invitation.',
    'table-private',
    form,
  )
}

/**
 * Replaces a locked page, and redirects to it after the correct password. The password may be newer than a form that
 * the guest has filled in: its fields are then sent again.
 */
export async function answerLocked(context: Visit, { host, cookie, password }: Lock): Promise<Response> {
  const fields = context.req.method === 'POST' ? await fieldsOf(context) : {}
  const filledIn = Object.entries(fields).filter(([name]) => name !== 'password')
  if (!('password' in fields)) return context.html(askForPassword(host, filledIn))
  if (fields.password !== password)
    return context.html(askForPassword(host, filledIn, 'That is not the password. Please try again.'), 403)
  setCookie(context, cookie, keyOf(password), { path: '/', httpOnly: true, sameSite: 'Lax' })
  return context.redirect(context.req.url, filledIn.length ? 307 : 303)
}
