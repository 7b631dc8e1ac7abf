import type { Context, MiddlewareHandler } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { notFound } from './routes/answers'
import type { ServiceEnv } from './app'

const COOKIE = 'wv_session'
const TOKEN_PREFIX = 'token-of-'
const PAGE_PREFIX = 'page-of-'

export function issueToken(userId: number): string {
  return TOKEN_PREFIX + userId
}

/** The CSRF token of a couple's pages on the web site. */
export const pageToken = (userId: number) => PAGE_PREFIX + userId

/** On the web site and after a sign-up, the session is a cookie. */
export function signInByCookie(context: Context<ServiceEnv>, userId: number): void {
  setCookie(context, COOKIE, issueToken(userId), { path: '/', httpOnly: true, sameSite: 'Lax' })
}

export function signOut(context: Context<ServiceEnv>): void {
  setCookie(context, COOKIE, '', { path: '/', maxAge: 0 })
}

/** A token in the request takes precedence over an older cookie. */
export function sentToken(context: Context<ServiceEnv>): string | undefined {
  return context.req.header('authorization')?.replace(/^Bearer /, '') ?? getCookie(context, COOKIE)
}

/** While a page was open, another couple may have signed in on a second tab: the cookie is theirs now. */
function isOthersPage({ req, var: { couple } }: Context<ServiceEnv>): boolean {
  const token = req.header('x-csrf-token') ?? ''
  return token.startsWith(PAGE_PREFIX) && token !== pageToken(couple.account.id)
}

export function isSignedIn(context: Context<ServiceEnv>): boolean {
  const { account } = context.var.couple
  return !account.isClosed && sentToken(context) === issueToken(account.id) && !isOthersPage(context)
}

export const wantsJson = (context: Context<ServiceEnv>) =>
  context.req.header('accept')?.includes('json') ?? false

const opensPage = ({ req }: Context<ServiceEnv>) =>
  req.method === 'GET' && Boolean(req.header('accept')?.includes('text/html'))

/** Without a session, a page redirects to the start page, and an API request gets a 401. */
export const requireSignIn: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  if (isSignedIn(context)) return next()
  return wantsJson(context) ? context.json({ message: 'Unauthenticated.' }, 401) : context.redirect('/')
}

export const requireSession: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  // Guests get this far only with the requests listed in routes/website/guestReads.ts.
  if (context.var.isGuest) return next()
  if (!isSignedIn(context)) {
    // The app opens some files in the phone's browser, which may not be signed in yet.
    if (opensPage(context)) return context.redirect('/login')
    return context.json({ message: 'You must be signed in to make changes.' }, 401)
  }
  // Not a 401: the app would return to the start page while the couple enters its code.
  if (context.var.couple.account.challengePending) return context.json({ message: 'Needs 2FA' }, 403)
  await next()
}

/** Couples may read only their own records. */
export const requireOwnRecord: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  if (context.req.param('user') !== String(context.var.couple.account.id)) {
    return notFound(context)
  }
  await next()
}
