import type { Context } from 'hono'
import { html } from 'hono/html'
import { itemOf } from '../../records/money/carts'
import type { Couple } from '../../records/couple'
import { namesOf } from '../../records/facts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { guestToken, isFromOwnPage } from '../../session'
import { fieldsOf } from '../answers'
import { backTo, guestPage } from '../guestPages'
import { notFoundPage } from './checkout/order'

type Visit = Context<ServiceEnv>
/** Finds the couple whose website is requested, if the visitor may see it. */
export type FindHost = (context: Visit, isWanted: (couple: Couple) => boolean) => Couple | undefined

/** The classic pages use an older percent-encoding ("%E9", "%u2019"). */
function addressIn(url: string): string {
  const sent = /[?&]u=([^&#]*)/.exec(url)?.[1] ?? ''
  try {
    return decodeURIComponent(sent)
  } catch {
    return sent.replace(/%u([\da-f]{4})|%([\da-f]{2})/gi, (_, wide: string, narrow: string) =>
      String.fromCharCode(parseInt(wide ?? narrow, 16)),
    )
  }
}

/** The pages that guests reach from the website. Browsers open them, so the CSRF token is no header. */
export function handOverRoutes(app: ServiceApp, findHost: FindHost): void {
  app.post('/cart/add', async (context) => {
    const { itemid, _token } = await fieldsOf(context)
    const host = findHost(context, (couple) => guestToken(couple) === _token)
    const item = host && itemOf(host, Number(itemid))
    if (!host || !item) return context.html(notFoundPage(host), 404)
    const text = html`Guests buy the ${item.name} card for ${namesOf(host)} from its store here.`
    return context.html(
      guestPage(host, 'Buy a Gift Card', String(text), `giftcard-${item.product_id}`, backTo(host)),
    )
  })

  // Counts a visit to a store and redirects to it. Couples also look at links that they have not saved yet.
  app.get('/Redirect', async (context) => {
    if (!context.req.header('accept')?.includes('html')) return context.body(null, 204)
    const typed = addressIn(context.req.url)
    const address = /^https?:/i.test(typed) ? typed : `http://${typed}`
    const isKnown =
      (await isFromOwnPage(context)) ||
      findHost(context, ({ registry }) => registry.items.some(({ link }) => link === typed))
    return isKnown && URL.canParse(address)
      ? context.redirect(new URL(address).href)
      : context.text('No such page', 404)
  })
}
