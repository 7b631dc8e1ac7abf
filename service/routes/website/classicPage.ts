import type { Context } from 'hono'
import { html, raw } from 'hono/html'
import type { RegistryItem } from '@/shell/records/items'
import { classicPageMarkup } from '../../design/classicPage/pageMarkup'
import { classicPageStyle } from '../../design/classicPage/pageStyle'
import { pageFonts } from '../../design/pageFonts'
import { pageClasses } from '../../records/classic/pageDesign'
import type { Couple } from '../../records/couple'
import { currencyOf, isAnniversary, namesOf } from '../../records/facts'
import { ANY_AMOUNT, isCounted, itemOf, objectionTo, type CartLine } from '../../records/money/carts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { fieldsOf } from '../answers'
import { backTo, guestPage } from '../guestPages'
import { choice, formLook, notice } from '../pageForm'
import { notFoundPage } from './checkout/order'
import type { FindHost } from './handOver'
import { cartOf, ensureCartCookie, hasCartCookie } from './shopper'

/** The classic page of a couple, as guests see it. */
export const classicPage = (host: Couple, origin: string) =>
  html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${namesOf(host)}</title>
      <meta
        name="description"
        content="The ${isAnniversary(host) ? 'anniversary' : 'wedding'} of ${namesOf(host)}: the day, the place and the gift registry."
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

const numberField = (name: string, label: string, value: unknown, range: string) =>
  html`<div>
    <label for="${name}">${label}</label>
    <input id="${name}" name="${name}" type="number" value="${value}" required ${raw(range)} />
  </div>`

function giftPage(host: Couple, item: RegistryItem, chosenBefore: CartLine[], objection = ''): string {
  const { symbol } = currencyOf(host)
  const { minimum_amount, maximum_amount } = ANY_AMOUNT
  const range = `min="${item.min_price ?? minimum_amount}" max="${item.max_price ?? maximum_amount}" step="0.01"`
  const amount =
    isCounted(item) && Number(item.price)
      ? numberField(
          'quantity',
          `How many, at ${symbol}${item.price} each?`,
          1,
          `min="1" max="${item.numRemaining}"`,
        )
      : numberField('amount', `Your amount in ${symbol}`, item.min_price ?? 50, range)
  const others = chosenBefore.flatMap(({ itemid }) => itemOf(host, itemid)?.name ?? [])
  const form = html`${formLook}
    <form method="post">
      ${objection && notice(objection)} ${amount}
      ${
        others.length > 0 &&
        choice({
          name: 'others',
          legend: `You have also chosen: ${others.join(', ')}`,
          value: 'keep',
          ways: [
            { value: 'keep', label: 'Give everything' },
            { value: 'drop', label: 'Give only this' },
          ],
        })
      }
      <button>Continue</button>
    </form>
    <p></p>
    ${backTo(host)}`
  const text = html`A gift for ${namesOf(host)}.`
  return guestPage(host, String(html`${item.name}`), String(text), 'table-gift', form)
}

/** The target of "Give" on the classic page: asks for the amount and opens the payment. */
export function giftRoutes(app: ServiceApp, findHost: FindHost): void {
  const wanted = (context: Context<ServiceEnv>) => {
    const { user_id, item } = context.req.query()
    const host = findHost(context, ({ account }) => String(account.id) === user_id)
    return { host, item: host && itemOf(host, Number(item)) }
  }

  /** The other gifts of this guest. Without the cookie, it could be the cart of somebody else. */
  const chosenBefore = (context: Context<ServiceEnv>, host: Couple, item: RegistryItem) =>
    hasCartCookie(context) ? cartOf(context, host).lines.filter(({ itemid }) => itemid !== item.id) : []

  app.get('/gift', (context) => {
    const { host, item } = wanted(context)
    if (!host || !item) return context.html(notFoundPage(host), 404)
    ensureCartCookie(context)
    return context.html(giftPage(host, item, chosenBefore(context, host, item)))
  })

  app.post('/gift', async (context) => {
    const { host, item } = wanted(context)
    if (!host || !item) return context.html(notFoundPage(host), 404)
    const before = chosenBefore(context, host, item)
    const { amount, quantity, others } = await fieldsOf(context)
    const line = { itemid: item.id, amount: Number(amount ?? item.price), quantity: Number(quantity ?? 1) }
    const objection = objectionTo(host, line)
    if (objection) return context.html(giftPage(host, item, before, objection), 422)
    const cart = cartOf(context, host)
    cart.lines = others === 'drop' ? [line] : [...before, line]
    return context.redirect(`/order?user_id=${host.account.id}&cart_id=${cart.id}`, 303)
  })
}
