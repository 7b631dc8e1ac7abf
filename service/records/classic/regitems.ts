import type { ClassicItem, RegItems, RegistryGiftCardBrand } from '@/shell/records/regitems'
import type { RegistryItem } from '@/shell/records/items'
import type { Couple } from '../couple'
import { giftCardBrands } from '../money/brands'
import { isAnyAmount, type Registry } from '../registry'

/** The rows of a new order, from top to bottom. */
export interface NewOrder {
  items: { id: number; section: number | null }[]
  sections: number[]
}

const brandsOn = ({ items }: Registry): RegistryGiftCardBrand[] =>
  giftCardBrands.map(
    ({ id, brand, friendlyname, description, faceplate_link, range, fixed, product_categories }, index) => ({
      id,
      brand,
      displayname: '',
      friendlyname,
      description: description ?? '',
      faceplate_link: faceplate_link ?? '',
      item_price: range?.[0]?.start ?? fixed?.[0]?.value ?? 0,
      itemid: items.find(({ brandid }) => brandid === id)?.id ?? '',
      active: 1,
      product_type: index % 3 ? 'BALANCE' : 'DESIGNATED',
      product_categories: (product_categories ?? []).map(({ name }) => name),
      orderid: String(index + 1),
    }),
  )

/** The gift list, with the field names of the classic pages. */
export function regItemsOf({ registry, classic }: Couple): RegItems {
  const { items, item_sections, type } = registry
  return {
    type,
    // The set-up determines the initial items.
    list: classic.needToSetupAccount ? [] : (items.filter((item) => !isAnyAmount(item)) as ClassicItem[]),
    section_list: item_sections,
    giftAnyAmount: Number(registry.offersAnyAmount),
    giftcardBrands: brandsOn(registry),
  }
}

function arrange(registry: Registry, items: RegistryItem[]): void {
  registry.items = items
  items.forEach((item, index) => (item.orderid = index + 1))
}

/**
 * Saves an order. Items that it does not contain stay, because they may have been added on another device, or a
 * request for deleting them may follow.
 */
export function reorder(registry: Registry, { items, sections }: NewOrder): void {
  const sectionPlace = new Map(sections.map((id, place) => [id, place]))
  const places = new Map(items.map(({ id }, place) => [id, place]))
  const byPlace = (known: Map<number, number>) => (one: { id: number }, other: { id: number }) =>
    (known.get(one.id) ?? Infinity) - (known.get(other.id) ?? Infinity) || 0
  registry.item_sections = [...registry.item_sections].sort(byPlace(sectionPlace))
  for (const { id, section } of items) {
    const item = registry.items.find((one) => one.id === id)
    const isKnown = registry.item_sections.some((one) => one.id === section)
    if (item) item.item_section_id = isKnown ? section : null
  }
  arrange(registry, [...registry.items].sort(byPlace(places)))
}

/** The items of a deleted section move to the section above. */
export function deleteSection(registry: Registry, id: number): void {
  const sections = registry.item_sections
  const place = sections.findIndex((section) => section.id === id)
  if (place < 0) return
  const above = sections[place - 1]?.id ?? null
  const isIn = (section: number | null) => (item: RegistryItem) => item.item_section_id === section
  const joining = registry.items.filter(isIn(id))
  const others = registry.items.filter((item) => !joining.includes(item))
  for (const item of joining) item.item_section_id = above
  registry.item_sections = sections.filter((section) => section.id !== id)
  arrange(registry, [...others, ...joining])
}

export function addSection(registry: Registry, title: string): void {
  registry.item_sections.push({ id: ++registry.lastId, title })
}

export function deleteItem(registry: Registry, id: number): void {
  registry.items = registry.items.filter((item) => item.id !== id || isAnyAmount(item))
}

export function offerAnyAmount(registry: Registry, isOffered: boolean): void {
  registry.offersAnyAmount = isOffered
  placeAnyAmount(registry)
}

export function switchList(registry: Registry, type: 0 | 1): void {
  registry.type = registry.xtype = type
  placeAnyAmount(registry)
}

/** If the list is hidden, the any-amount gift is always available. */
function placeAnyAmount(registry: Registry): void {
  const offered = registry.items.find(isAnyAmount)
  const isDue = registry.offersAnyAmount || registry.type === 1
  if (isDue === Boolean(offered)) return
  if (offered) {
    registry.withheldAmount = offered
    registry.items = registry.items.filter((item) => item !== offered)
  } else if (registry.withheldAmount) {
    registry.items.unshift(registry.withheldAmount)
  }
}
