import type { Context, MiddlewareHandler } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import type { ServiceEnv } from './service'

const COOKIE = 'wv_session'
const TOKEN_PREFIX = 'token-of-'

export function issueToken(userId: number): string {
  return TOKEN_PREFIX + userId
}

/** The web site and a fresh sign-up carry the session in a cookie. */
export function signInByCookie(context: Context<ServiceEnv>, userId: number): void {
  setCookie(context, COOKIE, issueToken(userId), { path: '/', httpOnly: true, sameSite: 'Lax' })
}

export function signOut(context: Context<ServiceEnv>): void {
  setCookie(context, COOKIE, '', { path: '/', maxAge: 0 })
}

/** A token that was sent wins over an older cookie. */
export function isSignedIn(context: Context<ServiceEnv>): boolean {
  const sent = context.req.header('authorization')?.replace(/^Bearer /, '') ?? getCookie(context, COOKIE)
  return sent === issueToken(context.var.couple.account.id)
}

export const requireSession: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  if (!isSignedIn(context)) return context.json({ message: 'You must be signed in to make changes.' }, 401)
  await next()
}
