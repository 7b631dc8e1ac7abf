/*
 * Small pure helpers that turn the fields of a registry item into its place in the list and the
 * texts on its card.
 */
import { currency } from '@/shell/money'
import type { RegistryItem } from '@/shell/records/items'

export const isAnyAmount = ({ numRequested }: Pick<RegistryItem, 'numRequested'>) => numRequested === -1

/** The any-amount gift comes last, or first while the list is switched off. */
export function inListOrder<Item extends Pick<RegistryItem, 'numRequested' | 'orderid'>>(
  items: Item[],
  isListOn: boolean,
): Item[] {
  // The extreme values outrank any real order number, so the item's own orderid plays no part.
  const anyAmountPlace = isListOn ? Number.MAX_SAFE_INTEGER : Number.MIN_SAFE_INTEGER
  const place = (item: Item) => (isAnyAmount(item) ? anyAmountPlace : item.orderid)
  // Sorts a copy, since sort would otherwise reorder the caller's array.
  return [...items].sort((one, other) => place(one) - place(other))
}

export function priceText(
  item: Pick<RegistryItem, 'price' | 'min_price' | 'max_price'>,
  symbol: string,
): string {
  const money = (amount: RegistryItem['price']) => currency(amount, symbol, 0)
  const { price, min_price, max_price } = item
  // A missing or zero end rules out the range, and the single price is used.
  if (min_price && max_price && max_price > 0) return `${money(min_price)} - ${money(max_price)}`
  return price && price > 0 ? money(price) : ''
}

export function remainingText(item: Pick<RegistryItem, 'type' | 'numRequested' | 'numRemaining'>): string {
  const isCounted = item.type === 'EXPERIENCE' && item.numRequested > 0
  return isCounted ? `${item.numRemaining} of ${item.numRequested} left` : ''
}

export function shortened(text: unknown, limit: number): string {
  if (typeof text !== 'string') return ''
  // The dots come on top of the limit: 'abcdef' at 5 becomes 'abcde...', 8 characters long.
  return text.length > limit ? `${text.slice(0, limit)}...` : text
}
