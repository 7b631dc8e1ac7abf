import type { Context, MiddlewareHandler } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import type { ServiceEnv } from './app'
import { SHELL_ORIGIN } from './phoneShells'
import type { Couple } from './records/couple'
import { sendCode, type SentCode } from './records/twoFactor'
import { fieldsOf, forbidden, notFound } from './routes/answers'

type Request = Context<ServiceEnv>

const COOKIE = 'wv_session'
const GUEST_PREFIX = 'guest-of-'

export const CHALLENGE = '/login/tfa-challenge'

export interface Session {
  token: string
  /** Missing until the visitor signs in: until then, the session only has the CSRF token of its pages. */
  userId?: number
  /** Part of the web site's pages, which send it with every change. */
  csrfToken: string
  /** The code that this log-in still waits for. It opens no other log-in. */
  awaitedCode?: SentCode
  /** The newest withdrawal when this session has last loaded their history. */
  newestRedemption?: number
}

/** All sessions by their random tokens. */
export function createSessions() {
  const sessions = new Map<string, Session>()
  return {
    start(userId?: number, csrfToken: string = crypto.randomUUID()): Session {
      const session = { token: crypto.randomUUID(), userId, csrfToken }
      sessions.set(session.token, session)
      return session
    },
    find: (token = '') => sessions.get(token),
    end: (token = '') => void sessions.delete(token),
    of: (userId: number) => [...sessions.values()].filter((session) => session.userId === userId),
  }
}

export type Sessions = ReturnType<typeof createSessions>

const bearerToken = ({ req }: Request) => req.header('authorization')?.replace(/^Bearer /, '')

/** A token in the request takes precedence over an older cookie. */
export const sentToken = (context: Request) => bearerToken(context) ?? getCookie(context, COOKIE)

function withCookie(context: Request, session: Session): Session {
  setCookie(context, COOKIE, session.token, { path: '/', httpOnly: true, sameSite: 'Lax' })
  return session
}

/**
 * Always starts a new session, because others may know the token that the browser had before. The CSRF token stays, so
 * that open pages go on working, unless they belong to another couple.
 */
export function signIn(context: Request, { account: { id } }: Couple): Session {
  const { session, sessions } = context.var
  const keepsPages = session && (session.userId ?? id) === id
  return withCookie(context, sessions.start(id, keepsPages ? session.csrfToken : undefined))
}

/** Until this log-in's own code is accepted, it opens nothing but the code page. */
export function awaitCode(session: Session, couple: Couple): void {
  session.awaitedCode = { codeGoodUntil: 0 }
  sendCode(couple, couple.user.mfa_method, session.awaitedCode)
}

/** The CSRF token for a page of the web site. Visitors get a session for it, too. */
export function pageToken(context: Request): string {
  const { session, sessions } = context.var
  return (session ?? withCookie(context, sessions.start())).csrfToken
}

/** The page token of a couple's guests. It is no secret: it only says whose guests they are. */
export const guestToken = ({ account }: Couple) => GUEST_PREFIX + account.id

export const isGuestToken = (token = '') => token.startsWith(GUEST_PREFIX)

export function signOut(context: Request): void {
  for (const token of [bearerToken(context), getCookie(context, COOKIE)]) context.var.sessions.end(token)
  setCookie(context, COOKIE, '', { path: '/', maxAge: 0 })
}

/** A new password ends all other sessions, and the keys with which links sign in. */
export function changePassword({ var: { couple, session, sessions } }: Request, password: string): void {
  Object.assign(couple.account, { password, pageKey: crypto.randomUUID() })
  for (const other of sessions.of(couple.account.id)) if (other !== session) sessions.end(other.token)
}

/** The couple has a session, which may still wait for its code. */
export function isSignedIn({ req, var: { couple, session } }: Request): boolean {
  const token = req.header('x-csrf-token')
  // While a page was open, another couple may have signed in on a second tab: the cookie is theirs now.
  const isOthersPage = token !== undefined && !isGuestToken(token) && token !== session?.csrfToken
  return session?.userId === couple.account.id && !couple.account.isClosed && !isOthersPage
}

/** The couple's own pages. A couple's website is not one of them, because it has links that others have chosen. */
const OWN_PAGE = /^\/(our-registry|OurRegistry|payment-setup|classic-signup|signup)(\/|$)/

const sentPageToken = async (context: Request) =>
  context.req.header('x-csrf-token') ?? (await fieldsOf(context))._token

/**
 * Any site can have a browser send a link or a form here, with the couple's cookie. It can neither read the CSRF token
 * nor add a header, and it cannot pretend that the request comes from one of our pages.
 */
export async function isFromOwnPage(context: Request): Promise<boolean> {
  const { req, var: { session } } = context // prettier-ignore
  if (bearerToken(context)) return true
  if (req.method === 'POST') return (await sentPageToken(context)) === session?.csrfToken
  if (req.header('x-requested-with') !== undefined) return true
  const referrer = req.header('referer') ?? ''
  if (!URL.canParse(referrer)) return false
  const { origin, pathname } = new URL(referrer)
  return origin === new URL(req.url).origin && OWN_PAGE.test(pathname)
}

/** Before the log-in, only the origin tells the phone app from other sites. Browsers add it to each POST. */
function isPhoneApp({ req }: Request): boolean {
  const origin = req.header('origin')
  if (origin === undefined) return true
  if (origin !== new URL(req.url).origin) return SHELL_ORIGIN.test(origin)
  // The mock server also delivers the phone app's own pages.
  const { pathname, search } = new URL(req.header('referer') ?? origin)
  return pathname.endsWith('.html') || (pathname === '/' && !search.includes('signin='))
}

/** For the log-in and the sign-up: no other site may sign a visitor in. */
export const requirePageToken: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  const token = await sentPageToken(context)
  if (token === undefined ? isPhoneApp(context) : token === context.var.session?.csrfToken) return next()
  // Not a 401, which the pages would take for a wrong password.
  return Response.json({ message: 'CSRF token mismatch.' }, { status: 419 })
}

/** The couple has a session, and has sent this request itself. */
export const isAllowed = async (context: Request) =>
  isSignedIn(context) && (context.req.method === 'GET' || (await isFromOwnPage(context)))

export const wantsJson = (context: Request) => context.req.header('accept')?.includes('json') ?? false

export const opensPage = ({ req }: Request) => req.header('accept')?.includes('text/html') ?? false

/** For a redirect to the log-in or the code page, which then open this page. */
export function nextPage({ req }: Request): string {
  const { pathname, search } = new URL(req.url)
  return `nextpage=${encodeURIComponent(pathname + search)}`
}

/** Without a session, a page redirects to the log-in, and an API request gets a 401. */
export const requireSignIn: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  if (await isAllowed(context)) return next()
  return wantsJson(context)
    ? context.json({ message: 'Unauthenticated.' }, 401)
    : context.redirect(`/?signin=true&${nextPage(context)}`)
}

export const requireSession: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  // Guests get this far only with the requests listed in routes/website/guestReads.ts.
  if (context.var.isGuest) return next()
  if (!(await isAllowed(context))) {
    // The app opens some files in the phone's browser, which may not be signed in yet.
    if (opensPage(context)) return context.redirect('/login')
    return context.json({ message: 'You must be signed in to make changes.' }, 401)
  }
  if (!context.var.session?.awaitedCode) return next()
  if (opensPage(context)) return context.redirect(`/our-registry${CHALLENGE}`)
  // Not a 401: the app would return to the start page while the couple enters its code.
  return context.json({ message: 'Needs 2FA' }, 403)
}

/** For GET routes that change something: a link on another site must not do that. */
export const requireOwnPage: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  if (await isFromOwnPage(context)) return next()
  return opensPage(context) ? context.redirect('/our-registry') : forbidden(context)
}

/** Couples may read only their own records. */
export const requireOwnRecord: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  if (context.req.param('user') !== String(context.var.couple.account.id)) {
    return notFound(context)
  }
  await next()
}
