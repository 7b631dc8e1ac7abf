import { html, raw } from 'hono/html'
import { cartReply, type Cart, type CartLine } from '../../../records/money/carts'
import { moneyOf, totalOf } from '../../../records/money/cartReview'
import { waysToPay } from '../../../records/money/giving'
import type { Couple } from '../../../records/couple'
import { namesOf, sitePath } from '../../../records/facts'
import { field, formLook, notice } from '../../pageForm'
import { guestPage } from '../../guestPages'
import { orderScript } from './orderScript'
import { hintFor } from './payingOutside'

const look = html`<style>
  main { margin: 1rem 0 }
  main > img { height: 8.5rem }
  form { gap: 1.25rem }
  .gifts, fieldset { display: grid; gap: .75rem; margin: 0; padding: 0; border: 0; list-style: none }
  .gifts li { display: grid; grid-template-columns: 3.5rem 1fr auto; gap: .75rem; align-items: center }
  .gifts img { width: 3.5rem; height: 3.5rem; border-radius: var(--field-radius) }
  .gifts small, .way small { display: block; color: var(--site-muted); font-weight: 400; font-size: .9rem; overflow-wrap: anywhere }
  .gifts span { overflow-wrap: anywhere }
  .gifts .total { display: flex; justify-content: space-between; padding-top: .75rem; border-top: 1px solid var(--site-line);
    font-size: 1.2rem; font-weight: 600 }
  legend { margin-bottom: .5rem; padding: 0 }
  .way, .check { display: flex; gap: .75rem; align-items: center; min-height: 44px }
  .way { padding: .6rem .9rem; border: 1px solid var(--field-line); border-radius: var(--field-radius); cursor: pointer }
  .way:has(:checked) { border-color: var(--site-accent); background: var(--site-paper-alt) }
  .check { font-weight: 400 }
  [type=radio], [type=checkbox] { flex: none; width: 1.25rem; height: 1.25rem; margin: 0; accent-color: var(--site-accent) }
  [type=radio]:not(:checked), [type=checkbox]:not(:checked) { appearance: none; border: 1px solid var(--site-muted); border-radius: 3px }
  [type=radio]:not(:checked) { border-radius: 50% }
  .back { display: grid; place-items: center; margin: .75rem 1.5rem 0; background: none; color: var(--site-accent) }
</style>` // prettier-ignore

const giftRow = (host: Couple, { name, image, price, number }: ReturnType<typeof cartReply>[number]) =>
  html`<li>
    <img src="${image || '/assets/img/items/default.jpg'}" alt="" />
    <span>${name}${number > 1 ? html`<small>${number} × ${moneyOf(host, price)}</small>` : ''}</span>
    <b>${moneyOf(host, price * number)}</b>
  </li>`

function wayChoice(host: Couple, chosen: string, wrong?: string) {
  const ways = waysToPay(host)
  return html`<fieldset>
    <legend>How would you like to pay?</legend>
    ${ways.map(
      ({ payment, name }) =>
        html`<label class="way">
          <input
            type="radio"
            name="payment"
            value="${payment}"
            required
            ${String(payment) === chosen ? 'checked' : ''}
            ${wrong ? raw('aria-invalid="true" aria-describedby="payment-wrong"') : ''}
          />
          <span>${name}<small>${hintFor(host, payment)}</small></span>
        </label>`,
    )}
    ${wrong ? html`<span class="wrong" id="payment-wrong">${wrong}</span>` : ''}
  </fieldset>`
}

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
  const form = html`${formLook}${look}
    <form method="post" novalidate>
      ${notice(...notices)}
      <ul class="gifts">
        ${cartReply(host, { ...cart, lines }, '').map((line) => giftRow(host, line))}
        <li class="total"><span>Total</span><span>${total}</span></li>
      </ul>
      ${field({ ...text('name'), label: 'Your name', autocomplete: 'name', maxlength: 100 })}
      ${field({ ...text('email'), label: 'Your e-mail', type: 'email', autocomplete: 'email' })}
      ${field({ ...text('message'), label: 'A message to go with it', type: 'textarea', maxlength: 2000, isOptional: true })}
      ${wayChoice(host, typed.payment ?? String(waysToPay(host)[0]?.payment), wrong.payment)}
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
