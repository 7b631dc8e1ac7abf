/*
 * Decides which registry items get a card, how the cards are grouped and between which amounts a
 * gift card can be bought. hasCard is the filter behind both hasNothingToList and cardGroups.
 * priceRange takes the amounts found by soldAmounts and limits them to the range from 10 to 2000.
 */
import { OWN_ITEM, type ItemSection, type RegistryItem } from '@/shell/records/items'
import { isAnyAmountItem } from '../../../store/items'

const [MIN_RANGE, MAX_RANGE] = [10, 2000]

interface Registry {
  items: RegistryItem[]
  item_sections: ItemSection[]
  type: number
}

export const isGiftCard = ({ product_id, product }: RegistryItem) =>
  (product_id ?? product?.id ?? OWN_ITEM) !== OWN_ITEM

export const hasCard = (item: RegistryItem) =>
  !isAnyAmountItem(item) && item.product?.product_type !== 'TARGET_EXPERIENCE'

/** Whether the list is hidden or has nothing to show. */
export const hasNothingToList = ({ items, type }: Registry) => type === 1 || !items.some(hasCard)

/** First the items without a section, then all sections with items. */
export function cardGroups({ items, item_sections }: Registry) {
  const cards = items.filter(hasCard)
  // An item whose section id is not in the list yields undefined and so joins the group without a
  // section.
  const sectionOf = (item: RegistryItem) => item_sections.find(({ id }) => id === item.item_section_id)
  return [undefined, ...item_sections]
    .map((section) => ({ ...section, cards: cards.filter((item) => sectionOf(item) === section) }))
    .filter((group) => group.cards.length > 0)
}

function soldAmounts({ product, min_price, max_price }: RegistryItem): (number | null)[] {
  const range = product?.price_type === 'RANGE' && product.range?.[0]
  if (range) return [range.start, range.end]
  const fixed = product?.price_type === 'FIXED' ? (product.fixed ?? []).map(({ value }) => value) : []
  // For example, 5, 25, 100 and 2500 leave 25 and 100. If nothing is left, the item's own limits
  // apply.
  const within = fixed.filter((value) => value >= MIN_RANGE && value <= MAX_RANGE)
  return within.length > 0 ? within : [min_price, max_price]
}

/** The lowest and the highest amount of a gift card. */
export function priceRange(item: RegistryItem): [minPrice: number, maxPrice: number] {
  const amounts = soldAmounts(item)
  // With ||, a highest amount of 0 counts as missing, like null, and becomes 2000.
  const maxPrice = Math.min(amounts.at(-1) || MAX_RANGE, MAX_RANGE)
  // The cap comes last so that the lowest amount cannot exceed the highest: amounts of 5 and 5
  // give [5, 5], not [10, 5].
  return [Math.min(Math.max(amounts[0] ?? 0, MIN_RANGE), maxPrice), maxPrice]
}
