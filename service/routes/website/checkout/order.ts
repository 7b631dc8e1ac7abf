import type { Context } from 'hono'
import { html } from 'hono/html'
import { addContact, FOLLOWER } from '../../../records/contactBook'
import { itemOf, type Cart } from '../../../records/money/carts'
import { moneyOf, reviewCart, totalOf } from '../../../records/money/cartReview'
import { isOutside } from '../../../records/money/gifts'
import { give, waysToPay } from '../../../records/money/giving'
import type { Couple } from '../../../records/couple'
import { namesOf } from '../../../records/facts'
import type { ServiceApp, ServiceEnv } from '../../../app'
import { runEachSendKeyOnce } from '../../../middleware/sendKeys'
import { isEmailAddress } from '../../../records/account'
import { fieldsOf } from '../../answers'
import { backTo, guestPage } from '../../guestPages'
import { page } from '../../publicPages'
import { cartOf } from '../shopper'
import type { FindHost } from '../handOver'
import { orderForm, printOf, type Order } from './orderForm'
import { customLink, hintFor } from './payingOutside'

type Visit = Context<ServiceEnv>

/** The last page of the checkout: the result and a link back. */
const ending = (
  host: Couple | undefined,
  title: string,
  text: unknown,
  picture: string,
  more: unknown = '',
) =>
  host
    ? guestPage(host, title, String(html`${text}`), picture, html`${more}${backTo(host)}`)
    : page(title, String(text), picture, '<a href="/">Wishvale</a>')

export const notFoundPage = (host?: Couple) =>
  host
    ? ending(host, 'Your Cart Is Empty', 'Choose a gift first, then come back here.', 'garden-waiting')
    : ending(
        host,
        'Not Here',
        'This page is not open. Please ask the couple for its address.',
        'garden-waiting',
      )

function thanks(host: Couple, { payment, total }: NonNullable<Cart['given']>): string {
  const names = namesOf(host)
  const text = isOutside(payment)
    ? `${names} will hear of your gift of ${moneyOf(host, total)}. ${hintFor(host, payment)}`
    : `Your gift of ${moneyOf(host, total)} has arrived. ${names} will be delighted.`
  return ending(host, 'Thank You!', text, 'coast-thanks', customLink(host, payment))
}

function faultsIn(host: Couple, typed: Record<string, string>): Record<string, string> {
  const isWay = waysToPay(host).some(({ payment }) => String(payment) === typed.payment)
  return {
    ...(!typed.name && { name: 'Please tell the couple who you are.' }),
    ...(!isEmailAddress(typed.email) && {
      email: 'Please enter your e-mail address, such as kim@example.com.',
    }),
    ...((typed.message ?? '').length > 2000 && { message: 'Please keep it under 2,000 characters.' }),
    ...(!isWay && { payment: 'Please choose how you would like to pay.' }),
  }
}

function giveCart(host: Couple, cart: Cart, { lines, typed }: Order): string {
  const { name = '', email = '', message = '' } = typed
  const payment = Number(typed.payment)
  give(host, {
    name,
    email,
    message,
    payment,
    items: lines.map(({ itemid, amount, quantity }) => ({
      item: itemOf(host, itemid) ?? null,
      price: amount,
      number: quantity,
    })),
  })
  if (typed.updates) addContact(host.guests.contactBook, email, name, FOLLOWER)
  cart.lines = []
  cart.given = { payment, total: totalOf(lines) }
  return thanks(host, cart.given)
}

/** The checkout. Changes since the gifts were chosen are shown before anything is paid. */
export function orderRoutes(app: ServiceApp, findHost: FindHost): void {
  const wanted = (context: Visit) => {
    const { user_id, cart_id } = context.req.query()
    const host = findHost(context, ({ account }) => String(account.id) === user_id)
    const cart = host && cartOf(context, host)
    return { host, cart: String(cart?.id) === cart_id ? cart : undefined }
  }

  const onlyOnce = runEachSendKeyOnce()
  app.use('/order', (context, next) => (wanted(context).host ? onlyOnce(context, next) : next()))

  app.on(['GET', 'POST'], '/order', async (context) => {
    context.header('Cache-Control', 'no-store')
    const fields = context.req.method === 'POST' ? await fieldsOf(context) : undefined
    const { host, cart } = wanted(context)
    if (!host) return context.html(notFoundPage(), 404)
    if (!cart)
      return context.html(
        ending(host, 'This Cart Has Expired', 'Please choose your gift once more.', 'garden-waiting'),
        404,
      )
    if (!cart.lines.length) return context.html(cart.given ? thanks(host, cart.given) : notFoundPage(host))

    const { lines, changes } = reviewCart(host, cart)
    if (!lines.length)
      return context.html(ending(host, 'Somebody Was Faster', changes.join(' '), 'garden-waiting'))
    if (!waysToPay(host).length)
      return context.html(
        ending(
          host,
          'Not Just Yet',
          `${namesOf(host)} cannot receive gifts yet. Your cart is kept.`,
          'garden-waiting',
        ),
      )

    const typed = Object.fromEntries(
      Object.entries(fields ?? {}).map(([name, value]) => [
        name,
        typeof value === 'string' ? value.trim() : '',
      ]),
    )
    const order: Order = { cart, lines, notices: changes, typed, wrong: {} }
    if (!fields) return context.html(orderForm(host, order))
    order.wrong = faultsIn(host, typed)
    if (typed.gifts !== printOf(lines))
      order.notices.push('Your cart has changed. Please look it over once more.')
    else if (!Object.keys(order.wrong).length) return context.html(giveCart(host, cart, order))
    return context.html(orderForm(host, order), 422)
  })
}
