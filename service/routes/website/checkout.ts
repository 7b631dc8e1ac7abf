import { html } from 'hono/html'
import type { MailingAddress } from '@/shell/records/classicPayments'
import { countriesByCode } from '../../records/classic/classicContent'
import { cartReply, itemOf, objectionTo, type Cart } from '../../records/money/carts'
import type { Couple } from '../../records/couple'
import { currencyOf, namesOf, sitePath } from '../../records/facts'
import { CHECK, CUSTOM } from '../../records/money/gifts'
import { give, waysToPay, type WayToPay } from '../../records/money/giving'
import type { ServiceApp } from '../../app'
import { fieldsOf, textOf } from '../answers'
import { page } from '../publicPages'
import { backTo, nothingHere, type FindHost } from './handOver'
import { cartOf } from './shopper'

const LOOK = html`<style>
  form { display: grid; gap: 1rem; margin: 0 1.5rem; text-align: left }
  td { padding: .3rem 0 } td + td { text-align: right }
  input:not([type='radio']), textarea { box-sizing: border-box; width: 100%; padding: .5rem .75rem;
    border: 1px solid #d0cbc4; border-radius: 10px; font: inherit }
  fieldset { margin: 0; padding: 0; border: 0 }
  small { display: block; margin-left: 1.6rem; color: #656d74; white-space: pre-line; overflow-wrap: anywhere }
  small a { min-height: 0; padding: 0; background: none; color: #27749e; text-decoration: underline }
</style>` // prettier-ignore

function inOneLine({ line1, line2, city, regionid, regionname, zip, country }: MailingAddress): string {
  const { name = country, regions = [] } = countriesByCode[country] ?? {}
  const region = regions.find(({ id }) => String(id) === String(regionid))?.name ?? regionname
  return [line1, line2, city, `${region} ${zip}`.trim(), name].filter(Boolean).join(', ')
}

/** What the couple tells a guest who pays outside the service. */
function hintsFor({ payment }: WayToPay, { offline }: Couple['settings']): unknown {
  const { showsAddress, address, customLink, customDetails } = offline
  if (payment === CHECK && showsAddress) return html`<small>${inOneLine(address)}</small>`
  if (payment !== CUSTOM) return ''
  const link = customLink && html`<br /><a href="${customLink}" rel="noopener">${customLink}</a>`
  return html`<small>${customDetails}${link}</small>`
}

function orderPage(host: Couple, cart: Cart): string {
  const lines = cartReply(host, cart, '')
  const money = (amount: number) => currencyOf(host).symbol + amount.toFixed(2)
  const total = lines.reduce((sum, { price, number }) => sum + price * number, 0)
  const ways = waysToPay(host)
  const choices = ways.map(
    (way, index) =>
      html`<label
          ><input type="radio" name="payment" value="${way.payment}" ${index ? '' : 'checked'} />
          ${way.name}</label
        >${hintsFor(way, host.settings)}<br />`,
  )
  const order = html`${LOOK}
    <form method="post">
      <table>
        ${lines.map(({ name, price, number }) => html`<tr><td>${number} × ${name}</td><td>${money(price * number)}</td></tr>`)}
        <tr><td><b>Total</b></td><td><b>${money(total)}</b></td></tr>
      </table>
      <label>Your name<input name="name" autocomplete="name" required /></label>
      <label>Your e-mail address<input name="email" type="email" autocomplete="email" /></label>
      <label>A few words for the couple<textarea name="message" rows="3"></textarea></label>
      <fieldset><legend>How would you like to give?</legend>${choices}</fieldset>
      <button>Complete Gift</button>
      <button type="button" class="plain" onclick="history.back()">Back</button>
    </form>` // prettier-ignore
  const text = html`Your gift for ${namesOf(host)}. Guests pay here; the local service takes no money.`
  if (ways.length > 0) return page('Checkout', String(text), 'table-order', String(order))
  const notYet = html`${namesOf(host)} cannot receive gifts yet.`
  return page('Checkout', String(notYet), 'table-order', String(backTo(host)))
}

/** Where a guest pays for what is in the cart: in one of the ways that the couple has switched on. */
export function checkoutRoutes(app: ServiceApp, findHost: FindHost): void {
  app.on(['GET', 'POST'], '/order', async (context) => {
    const { user_id, cart_id } = context.req.query()
    const host = findHost(context, ({ account }) => String(account.id) === user_id)
    const cart = host && cartOf(context, host)
    if (!host || !cart?.lines.length || String(cart.id) !== cart_id)
      return context.html(nothingHere(host), 404)
    if (context.req.method === 'GET') return context.html(orderPage(host, cart))
    const { payment, ...fields } = await fieldsOf(context)
    const [name, email, message] = [fields.name, fields.email, fields.message].map(textOf)
    const way = waysToPay(host).find((one) => String(one.payment) === payment)
    if (!name || !way) return context.html(orderPage(host, cart), 422)
    // Another guest may have been quicker while the fields were read.
    if (cart.lines.some((line) => objectionTo(host, line)))
      return context.redirect(`${sitePath(host)}?cart`, 303)
    const items = cart.lines.map(({ itemid, amount, quantity }) => ({
      item: itemOf(host, itemid) ?? null,
      price: amount,
      number: quantity,
    }))
    cart.lines = []
    give(host, { name, payment: way.payment, items, email: email ?? '', message: message ?? '' })
    const thanks = html`${namesOf(host)} will be delighted.`
    return context.html(page('Thank You!', String(thanks), 'coast-thanks', String(backTo(host))))
  })
}
