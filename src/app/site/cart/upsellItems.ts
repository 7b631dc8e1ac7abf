import type { RegistryItem } from '@/shell/records/items'
import { WV } from '@/shell/session/wv'
import { itemImages } from '../../addresses/itemImages'
import { isAnyAmountItem } from '../../store/items'
import { hasCard } from '../sections/registry/itemRules'
import { isBalanceUser, minimumAmount } from '../shop/terms'

const SLOTS = 4
const UPSELL_MIN_AMOUNT = 50
const MULTIPLIERS = [5, 7.5, 10, 15]

export interface UpsellItem {
  id: number
  name: string
  /** What the suggestion adds to the cart. */
  price: number
  picture: string
  product_id?: number | null
  /** An additional free amount instead of an item. */
  isAnyItem: boolean
}

/** The suggested amount for a product: its highest, if it is only available below the usual minimum. */
export function getMinAmountPrice({ product, min_price, max_price }: RegistryItem): number {
  if (product?.price_type === 'MIN_MAX') {
    const highest = max_price ?? Infinity
    return highest > UPSELL_MIN_AMOUNT ? Math.max(min_price ?? 0, UPSELL_MIN_AMOUNT) : highest
  }
  if (product?.price_type !== 'RANGE' && product?.price_type !== 'FIXED') return UPSELL_MIN_AMOUNT
  const range = product.range?.[0]
  if (range) return Math.min(Math.max(range.start, UPSELL_MIN_AMOUNT), range.end)
  const values = (product.fixed ?? []).map(({ value }) => value)
  return values.find((value) => value >= UPSELL_MIN_AMOUNT) ?? values.at(-1) ?? UPSELL_MIN_AMOUNT
}

/** The price of one of the couple's own items. Without one, guests give the suggested amount. */
export const getExperienceMinAmount = (item: RegistryItem) => item.price || getMinAmountPrice(item)

const createUpsellItemData = (item: RegistryItem, price: number): UpsellItem => ({
  id: item.id,
  name: item.name,
  price,
  picture: itemImages.imageURL(item, 't'),
  product_id: item.product?.id,
  isAnyItem: isAnyAmountItem(item),
})

/** Up to four suggestions: first products, then experiences by price, then free amounts. */
export function getUpsellItems(items: RegistryItem[], isInCart: (id: number) => unknown): UpsellItem[] {
  if (!WV.isUsUsd || !WV.show_upsell_items_in_cart) return []
  const open = items.filter((item) => hasCard(item) && item.numRemaining > 0 && !isInCart(item.id))
  const others = isBalanceUser() ? open.filter(({ type }) => type !== 'EXPERIENCE') : []
  const experiences = open
    .filter(({ type }) => type === 'EXPERIENCE')
    .sort((one, other) => (one.price ?? 0) - (other.price ?? 0))
  const anyAmount = items.find(isAnyAmountItem)
  const amounts = MULTIPLIERS.map((times) => 5 * Math.round((times * minimumAmount()) / 5))
  return [
    ...others.map((item) => createUpsellItemData(item, getMinAmountPrice(item))),
    ...experiences.map((item) => createUpsellItemData(item, getExperienceMinAmount(item))),
    ...(anyAmount ? amounts.map((amount) => createUpsellItemData(anyAmount, amount)) : []),
  ].slice(0, SLOTS)
}
