import type { Context } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { takeUnavailable, type Cart } from '../../records/money/carts'
import type { Couple } from '../../records/couple'
import type { ServiceEnv } from '../../app'
import { isSignedIn } from '../../session'
import { originOf } from '../webForm'

const COOKIE = 'wv_cart'

/** The cart of the guest. Clients without cookies, such as unit tests, share one. */
export function cartOf(context: Context<ServiceEnv>, { websiteExtras: { carts } }: Couple): Cart {
  const key = `browser-${getCookie(context, COOKIE) ?? ''}`
  return (carts[key] ??= { id: 9001 + Object.keys(carts).length, lines: [] })
}

export const hasCartCookie = (context: Context<ServiceEnv>) => getCookie(context, COOKIE) !== undefined

/** Returns whether the browser has a cart cookie, and sets one if not. */
export function ensureCartCookie(context: Context<ServiceEnv>): boolean {
  const isKnown = hasCartCookie(context)
  if (!isKnown)
    setCookie(context, COOKIE, crypto.randomUUID(), { path: '/', httpOnly: true, sameSite: 'Lax' })
  return isKnown
}

/** The data about the shop for the start of the guests' page. */
export function shopData(context: Context<ServiceEnv>, host: Couple) {
  const isKnown = ensureCartCookie(context)
  const unavailable = isKnown ? takeUnavailable(host, cartOf(context, host), originOf(context)) : []
  const reminder = context.req.query('reminder')
  return {
    gateway: host.settings.payment_type.online_payment_type?.toLowerCase() || 'offline',
    unavailable_cart_items: unavailable,
    open_cart: unavailable.length > 0 || context.req.query('cart') !== undefined,
    show_upsell_items_in_cart: true,
    user_view: context.var.couple === host && isSignedIn(context),
    need_gdpr: true,
    use_abandon_popup: reminder !== undefined,
    abandon_popup_wait_time: Number(reminder) || undefined,
  }
}
