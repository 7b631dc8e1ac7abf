/*
 * Renders the gift list of the classic page as HTML. `gifts` sorts the couple's items into their
 * sections and makes a card for each, with its picture, its price and a link for giving. Links to
 * the couple's other stores follow at the end.
 */
import { html } from 'hono/html'
import type { RegistryItem } from '@/shell/records/items'
import type { Couple } from '../../records/couple'
import { currencyOf } from '../../records/facts'
import { isCounted } from '../../records/money/carts'
import { isAnyAmount } from '../../records/registry'
import { addressOf, linkTo, type Markup, type PageReader } from './parts'

const NO_PICTURE = '/images/scenes/gifts.svg'

/** "$25" and "$25.50", never "$25.5". */
const money = (symbol: string, amount: number) =>
  symbol + amount.toLocaleString('en-US', { minimumFractionDigits: Number.isInteger(amount) ? 0 : 2 })

function priceOf({ price, min_price, max_price }: RegistryItem, symbol: string): string {
  // A price of 0 or an empty one falls through to the range. The range needs both ends: 20 and 100
  // give "$20 to $100", but 20 and 0 give "Any amount".
  if (Number(price)) return money(symbol, Number(price))
  if (!Number(min_price) || !Number(max_price)) return 'Any amount'
  return `${money(symbol, Number(min_price))} to ${money(symbol, Number(max_price))}`
}

function giftCard(couple: Couple, item: RegistryItem, { origin }: PageReader): Markup {
  const picture = item.product?.images[0]?.uri ?? item.image?.largeurl ?? item.thumburl ?? NO_PICTURE
  // Items that are not counted never run out, so they keep their link.
  const isGiven = isCounted(item) && item.numRemaining < 1
  const { symbol } = currencyOf(couple)
  const price = priceOf(item, symbol)
  // With 3 requested and 1 remaining, " · 1 left" follows the price. A gift requested once shows
  // no number.
  const left = isCounted(item) && Number(item.numRequested) > 1 ? ` · ${item.numRemaining} left` : ''
  return html`<li class="item ${isGiven ? 'given' : ''}">
    <img src="${addressOf(picture, origin)}" alt="" />
    <h3>${item.name}</h3>
    ${item.description && html`<p class="about aside">${item.description}</p>`}
    <p class="price">${isGiven ? 'Already given. Thank you!' : price + left}</p>
    ${!isGiven && html`<a class="give" href="${origin}/gift?user_id=${couple.account.id}&item=${item.id}">Give</a>`}
  </li>`
}

function otherStores({ websiteExtras }: Couple): Markup {
  const { registrylinks: stores } = websiteExtras
  if (!stores.length) return ''
  return html`<h3 class="part">Also at</h3>
    <p>${stores.map(({ link, name }, index) => html`${index ? '\u00a0· ' : ''}${linkTo(link, name)}`)}</p>`
}

/** The couple's items in their sections, and its registries at other stores. */
export function gifts(couple: Couple, reader: PageReader): Markup {
  const { items: all, item_sections, type } = couple.registry
  // If the list is hidden, guests can still give any amount.
  const items = type === 1 ? all.filter(isAnyAmount) : all
  const known = new Set(item_sections.map(({ id }) => id))
  const parts = [{ id: null, title: '' }, ...item_sections].map(({ id, title }) => {
    // An item whose section is unknown counts as having none. It goes into the untitled part at
    // the top instead of vanishing from the page.
    const own = items.filter(({ item_section_id: part }) => (part && known.has(part) ? part : null) === id)
    if (!own.length) return ''
    // Sorts by the couple's own order within each section.
    const inOrder = [...own].sort((one, other) => one.orderid - other.orderid)
    return html`${title && html`<h3 class="part">${title}</h3>`}
      <ul class="items">
        ${inOrder.map((item) => giftCard(couple, item, reader))}
      </ul>`
  })
  // Sections without items and a missing list of stores are empty strings and drop out here. If
  // nothing is left, the result is an empty string too.
  const content = [...parts, otherStores(couple)].filter(Boolean)
  return content.length ? html`${content}` : ''
}
