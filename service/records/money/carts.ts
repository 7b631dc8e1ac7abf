import type { RegistryItem } from '@/shell/records/items'
import type { CartItem, UnavailableCartEntry } from '@/shell/records/website'
import type { Couple } from '../couple'
import { isAnyAmount } from '../registry'

export const ANY_AMOUNT = { minimum_amount: 10, maximum_amount: 1500 }

export interface CartLine {
  itemid: number
  amount: number
  quantity: number
}

/** The cart of a guest. Names, pictures and remaining numbers are read from the registry. */
export interface Cart {
  id: number
  lines: CartLine[]
  /** The result of the last order. */
  given?: { payment: number; total: number }
}

/** Only the couple's own items have a limited number. An amount or a gift card can be in a cart once. */
export const isCounted = (item: RegistryItem) => !isAnyAmount(item) && item.type === 'EXPERIENCE'
export const unitsLeft = (item: RegistryItem) => (isCounted(item) ? item.numRemaining : 1)

export const itemOf = ({ registry }: Couple, itemid: number) => registry.items.find(({ id }) => id === itemid)

function pictureOf({ image, product }: RegistryItem, origin: string): string {
  const path = product?.images[0]?.uri ?? image?.thumburl
  return path ? origin + path : ''
}

function isRightAmount(item: RegistryItem, amount: number): boolean {
  if (isAnyAmount(item)) return amount >= ANY_AMOUNT.minimum_amount && amount <= ANY_AMOUNT.maximum_amount
  if (isCounted(item)) return !Number(item.price) ? amount > 0 : amount === Number(item.price)
  return amount >= (item.min_price ?? 1) && amount <= (item.max_price ?? ANY_AMOUNT.maximum_amount)
}

/** The message for a line that is no longer available. */
export function objectionTo(couple: Couple, { itemid, amount, quantity }: CartLine): string | undefined {
  const item = itemOf(couple, itemid)
  if (!item) return 'This gift is no longer on the registry.'
  if (unitsLeft(item) < 1) return `"${item.name}" has already been gifted.`
  if (!Number.isInteger(quantity) || quantity < 1) return 'Please choose a quantity.'
  if (quantity > unitsLeft(item)) return `Only ${unitsLeft(item)} of "${item.name}" can still be given.`
  return isRightAmount(item, amount) ? undefined : `"${item.name}" cannot be given at this amount.`
}

export const cartReply = (couple: Couple, cart: Cart, origin: string): CartItem[] =>
  cart.lines.flatMap(({ itemid, amount, quantity }) => {
    const item = itemOf(couple, itemid)
    if (!item) return []
    return {
      cart_item_id: itemid,
      cart_id: cart.id,
      name: item.name,
      description: item.description,
      image: pictureOf(item, origin),
      // The couple may have changed the item since then.
      price: (isCounted(item) && Number(item.price)) || amount,
      number: quantity,
      requested: Number(item.numRequested),
      remaining: unitsLeft(item),
      type: item.type,
      price_options: item.price_options,
    }
  })

/** Removes lines that others have given meanwhile, and returns them. */
export function takeUnavailable(couple: Couple, cart: Cart, origin: string): UnavailableCartEntry[] {
  const gone = cartReply(couple, cart, origin).filter(({ remaining }) => remaining < 1)
  cart.lines = cart.lines.filter(({ itemid }) => !gone.some(({ cart_item_id }) => cart_item_id === itemid))
  return gone.map(({ cart_item_id, name, description, price, number, image }) => ({
    itemid: cart_item_id,
    itemname: name,
    name,
    description,
    amount: price,
    quantity: number,
    image,
  }))
}
