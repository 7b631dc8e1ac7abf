import { isSet } from '@/shell/guards/shape'
import type { ClassicItem, ClassicSection, RegItems } from '@/shell/records/regitems'

/** A row of the list: an item or the title of a section. */
export type Row =
  | { key: string; item: ClassicItem; section?: undefined }
  | { key: string; section: ClassicSection; item?: undefined }

/** The order of the list, in the format of the server. */
export interface Order {
  items: { id: ClassicItem['id']; section_id: ClassicSection['id'] | null }[]
  sections: Pick<ClassicSection, 'id'>[]
}

/** Items without a section come first, followed by the sections with their items. */
export function rowsOf({ list, section_list }: Pick<RegItems, 'list' | 'section_list'>): Row[] {
  const itemsIn = (section: ClassicItem['item_section_id']): Row[] =>
    list
      .filter(({ item_section_id: own }) =>
        section === null ? !isSet(own) : String(own) === String(section),
      )
      .map((item) => ({ key: `item ${item.id}`, item }))
  return [
    ...itemsIn(null),
    ...section_list.flatMap((section): Row[] => [
      { key: `section ${section.id}`, section },
      ...itemsIn(section.id),
    ]),
  ]
}

export const keysOf = (rows: Row[]) => rows.map(({ key }) => key)

/** An item belongs to the section title above it. */
export function orderOf(rows: Row[]): Order {
  const order: Order = { items: [], sections: [] }
  for (const { item, section } of rows) {
    if (section) order.sections.push({ id: section.id })
    else order.items.push({ id: item.id, section_id: order.sections.at(-1)?.id ?? null })
  }
  return order
}

/** Whether the record has this order. Entries that were added or deleted meanwhile are ignored. */
export function holdsOrder(regitems: RegItems, sent: Order): boolean {
  const held = orderOf(rowsOf(regitems))
  const common = (order: Order, other: Order) => {
    const ids = new Set(other.items.map(({ id }) => String(id)))
    const items = order.items.filter(({ id }) => ids.has(String(id)))
    return String(items.map(({ id, section_id }) => `${id} in ${section_id}`))
  }
  return common(held, sent) === common(sent, held)
}

const inCents = (amount: number) => Math.round(amount * 100) / 100

export function totalsOf(items: Pick<ClassicItem, 'numRequested' | 'price'>[]) {
  return {
    giftCount: items.reduce((sum, { numRequested }) => sum + Number(numRequested ?? 1), 0),
    giftAmount: items.reduce(
      (sum, { numRequested, price }) => inCents(sum + Number(numRequested) * Number(price)),
      0,
    ),
    /** The amount leaves out gifts without a price. */
    isPartial: items.some(({ numRequested, price }) => numRequested === null || price === null),
  }
}
