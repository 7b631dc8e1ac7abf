import { html } from 'hono/html'
import { cartReply, type Cart, type CartLine } from '../../../records/money/carts'
import { moneyOf, totalOf } from '../../../records/money/cartReview'
import { waysToPay } from '../../../records/money/giving'
import type { Couple } from '../../../records/couple'
import { namesOf, sitePath } from '../../../records/facts'
import { choice, field, formLook, notice } from '../../pageForm'
import { guestPage } from '../../guestPages'
import { orderScript } from './orderScript'
import { hintFor } from './payingOutside'

const look = html`<style>
  main { margin: 1rem 0 }
  main > img { height: 136px }
  form { gap: 1.25rem }
  .gifts { display: grid; gap: .75rem; margin: 0; padding: 0; list-style: none }
  /* With large text, the price moves below the name. */
  .gifts li { display: flex; flex-wrap: wrap; gap: .25rem 12px; align-items: center; justify-content: space-between }
  .gifts img { width: 56px; height: 56px; border-radius: var(--field-radius) }
  .gifts img + span { flex: 1 0 5em; max-width: calc(100% - 68px) }
  .gifts b { margin-left: auto }
  .gifts small { display: block; color: var(--site-muted); font-size: .9rem }
  .gifts .total { padding-top: .75rem; border-top: 1px solid var(--site-line); font-size: 1.2rem; font-weight: 600 }
  .back { display: grid; place-items: center; margin: .75rem var(--side) 0; background: none; color: var(--site-accent) }
</style>` // prettier-ignore

const giftRow = (host: Couple, { name, image, price, number }: ReturnType<typeof cartReply>[number]) =>
  html`<li>
    <img src="${image || '/assets/img/items/default.jpg'}" alt="" />
    <span>${name}${number > 1 ? html`<small>${number} × ${moneyOf(host, price)}</small>` : ''}</span>
    <b>${moneyOf(host, price * number)}</b>
  </li>`

/** Identifies the state of a cart, so that guests pay exactly for what the page shows. */
export const printOf = (lines: CartLine[]) => lines.map((line) => Object.values(line).join('*')).join(' ')

export interface Order {
  cart: Cart
  lines: CartLine[]
  /** A message above the form. */
  notices: string[]
  typed: Record<string, string>
  /** Error messages by field name. */
  wrong: Record<string, string>
}

export function orderForm(host: Couple, { cart, lines, notices, typed, wrong }: Order): string {
  const total = moneyOf(host, totalOf(lines))
  const text = (name: string) => ({ name, value: typed[name], wrong: wrong[name] })
  const ways = waysToPay(host).map(({ payment, name }) => ({
    value: String(payment),
    label: name,
    hint: hintFor(host, payment),
  }))
  const form = html`${formLook}${look}
    <form method="post" novalidate>
      ${notice(...notices)}
      <ul class="gifts">
        ${cartReply(host, { ...cart, lines }, '').map((line) => giftRow(host, line))}
        <li class="total"><span>Total</span><b>${total}</b></li>
      </ul>
      ${field({ ...text('name'), label: 'Your name', autocomplete: 'name', maxlength: 100 })}
      ${field({ ...text('email'), label: 'Your e-mail', type: 'email', autocomplete: 'email' })}
      ${field({ ...text('message'), label: 'A message to go with it', type: 'textarea', maxlength: 2000, isOptional: true })}
      ${choice({ name: 'payment', legend: 'How would you like to pay?', ways, value: typed.payment ?? ways[0]?.value, wrong: wrong.payment })}
      <label class="check"
        ><input type="checkbox" name="updates" value="1" ${typed.updates ? 'checked' : ''} /> Send me the couple’s
        updates</label
      >
      <input type="hidden" name="send_key" value="${typed.send_key || crypto.randomUUID()}" />
      <input type="hidden" name="gifts" value="${printOf(lines)}" />
      <button>Give ${total}</button>
    </form>
    <a class="back" href="${sitePath(host)}">Back to the Website</a>
    ${orderScript}` // prettier-ignore
  const title = html`Your Gift for ${namesOf(host)}`
  return guestPage(host, String(title), 'A few words, and it is on its way.', 'coast-order', form)
}
