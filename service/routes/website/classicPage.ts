import type { Context } from 'hono'
import { html, raw } from 'hono/html'
import type { RegistryItem } from '@/shell/records/items'
import { classicPageMarkup } from '../../design/classicPage/pageMarkup'
import { classicPageStyle } from '../../design/classicPage/pageStyle'
import { pageFonts } from '../../design/pageFonts'
import { pageClasses } from '../../records/classic/pageDesign'
import type { Couple } from '../../records/couple'
import { currencyOf, namesOf } from '../../records/facts'
import { ANY_AMOUNT, isCounted, itemOf, objectionTo } from '../../records/money/carts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { fieldsOf } from '../answers'
import { backTo, guestPage } from '../guestPages'
import { notFoundPage } from './checkout/order'
import type { FindHost } from './handOver'
import { cartOf, ensureCartCookie } from './shopper'

/** The classic page of a couple, as guests see it. */
export const classicPage = (host: Couple, origin: string) =>
  html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${namesOf(host)}</title>
      <meta
        name="description"
        content="The wedding of ${namesOf(host)}: the day, the place and the gift registry."
      />
      <link rel="icon" href="/images/logo/mark.svg" />
      <style>
        ${raw(pageFonts + classicPageStyle(origin))} body {
          margin: 0;
        }
        .theme {
          min-height: 100vh;
        }
      </style>
      <body>
        <main class="${pageClasses(host)}">${raw(classicPageMarkup(host, { origin, isCouple: false }))}</main>
      </body>
    </html>`

const field = (name: string, label: string, value: unknown, more: string) =>
  html`<p>
    <label
      >${label}<br /><input
        name="${name}"
        type="number"
        value="${value}"
        required
        ${raw(more)}
        style="width: 9rem; min-height: 44px; box-sizing: border-box; padding: 0 .75rem; border: 1px solid #d0cbc4; border-radius: 10px; font: inherit; text-align: center"
    /></label>
  </p>`

function giftPage(host: Couple, item: RegistryItem, objection = ''): string {
  const { symbol } = currencyOf(host)
  const { minimum_amount, maximum_amount } = ANY_AMOUNT
  const range = `min="${item.min_price ?? minimum_amount}" max="${item.max_price ?? maximum_amount}"`
  const choice =
    isCounted(item) && Number(item.price)
      ? field(
          'quantity',
          `How many, at ${symbol}${item.price} each?`,
          1,
          `min="1" max="${item.numRemaining}"`,
        )
      : field('amount', `Your amount in ${symbol}`, item.min_price ?? 50, range)
  const form = html`<form method="post">${choice}<button>Continue</button></form>
    <p></p>
    ${backTo(host)}`
  const text = html`${objection || `A gift for ${namesOf(host)}.`}`
  return guestPage(host, String(html`${item.name}`), String(text), 'table-gift', form)
}

/** The target of "Give" on the classic page: asks for the amount and opens the payment. */
export function giftRoutes(app: ServiceApp, findHost: FindHost): void {
  const wanted = (context: Context<ServiceEnv>) => {
    const { user_id, item } = context.req.query()
    const host = findHost(context, ({ account }) => String(account.id) === user_id)
    return { host, item: host && itemOf(host, Number(item)) }
  }

  app.get('/gift', (context) => {
    const { host, item } = wanted(context)
    if (!host || !item) return context.html(notFoundPage(host), 404)
    ensureCartCookie(context)
    return context.html(giftPage(host, item))
  })

  app.post('/gift', async (context) => {
    const { host, item } = wanted(context)
    if (!host || !item) return context.html(notFoundPage(host), 404)
    const { amount, quantity } = await fieldsOf(context)
    const line = { itemid: item.id, amount: Number(amount ?? item.price), quantity: Number(quantity ?? 1) }
    const objection = objectionTo(host, line)
    if (objection) return context.html(giftPage(host, item, objection), 422)
    const cart = cartOf(context, host)
    cart.lines = [line]
    return context.redirect(`/order?user_id=${host.account.id}&cart_id=${cart.id}`, 303)
  })
}
