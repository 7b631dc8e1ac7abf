import type { Context } from 'hono'
import { html } from 'hono/html'
import { cartReply, isCounted, itemOf, objectionTo, type Cart } from '../../records/money/carts'
import type { Couple } from '../../records/couple'
import { currencyOf, namesOf, sitePath } from '../../records/facts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { fieldsOf } from '../answers'
import { page } from '../publicPages'
import { cartOf } from './shopper'

type Visit = Context<ServiceEnv>
/** Finds a couple among those whose website this visitor may see. */
export type FindHost = (context: Visit, isWanted: (couple: Couple) => boolean) => Couple | undefined

export const backTo = (host: Couple) => html`<a href="${sitePath(host)}">Back to the Website</a>`

export const nothingHere = (host?: Couple) =>
  page('Nothing to Pay', 'This cart is empty.', 'garden-waiting', String(host ? backTo(host) : ''))

function orderPage(host: Couple, cart: Cart): string {
  const lines = cartReply(host, cart, '')
  const money = (amount: number) => currencyOf(host).symbol + amount.toFixed(2)
  const row = (what: unknown, amount: unknown) =>
    html`<tr><td style="padding: .4rem 0; text-align: left">${what}</td><td style="text-align: right">${amount}</td></tr>` // prettier-ignore
  const total = lines.reduce((sum, { price, number }) => sum + price * number, 0)
  const order = html`<form method="post">
    <table style="width: calc(100% - 3rem); margin: 0 1.5rem 1.5rem">
      ${lines.map(({ name, price, number }) => row(`${number} × ${name}`, money(price * number)))}
      ${row(html`<b>Total</b>`, html`<b>${money(total)}</b>`)}
    </table>
    <button>Complete Gift</button>
    <button type="button" class="plain" onclick="history.back()">Back</button>
  </form>`
  const text = html`Your gift for ${namesOf(host)}. Guests pay here; the local service takes no money.`
  return page('Checkout', String(text), 'table-order', String(order))
}

/** The units are gone from the registry, so that other guests' carts can run into them. */
function give(host: Couple, cart: Cart): void {
  for (const { itemid, quantity } of cart.lines) {
    const item = itemOf(host, itemid)
    if (item && isCounted(item)) item.numRemaining -= quantity
  }
  cart.lines = []
}

/** The classic pages escape an address in an older way than `encodeURIComponent` ("%E9", "%u2019"). */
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

/** The pages on which the service takes a guest over from the website. The browser comes without a page token. */
export function handOverRoutes(app: ServiceApp, findHost: FindHost): void {
  app.on(['GET', 'POST'], '/order', (context) => {
    const { user_id, cart_id } = context.req.query()
    const host = findHost(context, ({ account }) => String(account.id) === user_id)
    const cart = host && cartOf(context, host)
    if (!host || !cart?.lines.length || String(cart.id) !== cart_id)
      return context.html(nothingHere(host), 404)
    if (context.req.method === 'GET') return context.html(orderPage(host, cart))
    if (cart.lines.some((line) => objectionTo(host, line)))
      return context.redirect(`${sitePath(host)}?cart`, 303)
    give(host, cart)
    const thanks = html`${namesOf(host)} will be delighted.`
    return context.html(page('Thank You!', String(thanks), 'coast-thanks', String(backTo(host))))
  })

  app.post('/cart/add', async (context) => {
    const name = /\/(?:site|wedding)\/([^/?#]+)/.exec(context.req.header('referer') ?? '')?.[1]
    const host = findHost(
      context,
      (couple) => sitePath(couple).toLowerCase() === `/site/${name?.toLowerCase()}`,
    )
    const item = host && itemOf(host, Number((await fieldsOf(context)).itemid))
    if (!host || !item) return context.html(nothingHere(host), 404)
    const text = html`Guests buy the ${item.name} card for ${namesOf(host)} from its store here.`
    return context.html(
      page('Buy a Gift Card', String(text), `giftcard-${item.product_id}`, String(backTo(host))),
    )
  })

  // Counts a visit to a store and leads on to it; the app only reports the visit.
  app.get('/Redirect', (context) => {
    if (!context.req.header('accept')?.includes('html')) return context.body(null, 204)
    const typed = addressIn(context.req.url)
    const address = /^https?:/i.test(typed) ? typed : `http://${typed}`
    return URL.canParse(address) ? context.redirect(new URL(address).href) : context.text('No such page', 404)
  })
}
