/*
 * Changes the couple's gift list: its type, sections, order, items and gift cards. The handlers
 * turn form text into numbers and titles, refuse what does not fit, and mostly leave the change
 * itself to the registry functions. Routes that move, remove or alter items answer with the whole
 * list, read again after the change, while the settings and section routes answer with empty data.
 */
import type { Context } from 'hono'
import {
  addSection,
  deleteItem,
  deleteSection,
  offerAnyAmount,
  regItemsOf,
  reorder,
  switchList,
} from '../../records/classic/regitems'
import { giftCardBrands } from '../../records/money/brands'
import { addItem, giftCard } from '../../records/registry'
import type { ServiceApp, ServiceEnv } from '../../app'
import { fieldsOf, refuse, textOf } from '../answers'
import { customItemRoutes } from './customItems'

const LONGEST_TITLE = 135

/** Converts form fields such as `items[0][id]` to a list of records. */
function rowsOf(fields: Record<string, unknown>, name: string): { id: number; section: number | null }[] {
  // The fields of a row arrive as separate entries, so they are collected under their index.
  // `items[0][id]` with 7 and `items[0][section_id]` with 2 become one record with id 7 and
  // section 2. The Map keeps the order in which the indexes first appear, and that is the order of
  // the result; the indexes are not sorted.
  const rows = new Map<string, { id: number; section: number | null }>()
  for (const [key, value] of Object.entries(fields)) {
    // A key of another form gives an empty array, so `list` is undefined and the next line skips
    // it.
    const [, list, index = '', field] = /^(\w+)\[(\d+)\]\[(id|section_id)\]$/.exec(key) ?? []
    if (list !== name) continue
    // A row without an id field keeps the id 0, and one without a section field keeps null.
    const row = rows.get(index) ?? { id: 0, section: null }
    // A section that is 0, empty or no number becomes null, which stands for no section.
    if (field === 'id') row.id = Number(value)
    else row.section = Number(value) || null
    rows.set(index, row)
  }
  return [...rows.values()]
}

/** The classic pages' changes of the gift list. */
export function classicItemRoutes(app: ServiceApp): void {
  // Serves as the handler of the GET route and as the reply of the changing routes. Those must
  // call it after their change, because it reads the list at that moment.
  const regItems = (context: Context<ServiceEnv>) => context.json(regItemsOf(context.var.couple))
  customItemRoutes(app)

  app.get('/SendInfo/registry_items_data', regItems)

  app.post('/users/registry/type', async (context) => {
    // Whatever is not 1 becomes 0, so `switchList` receives no other value.
    switchList(context.var.couple.registry, Number((await fieldsOf(context)).type) === 1 ? 1 : 0)
    return context.json({ data: {} })
  })

  app.post('/users/registry/items/any-amount-item', async (context) => {
    const { any_amount_item } = await fieldsOf(context)
    offerAnyAmount(context.var.couple.registry, Number(any_amount_item) === 1)
    return context.json({ data: {} })
  })

  app.post('/users/registry/section', async (context) => {
    const title = textOf((await fieldsOf(context)).title)
    if (!title) return refuse(context, { title: ['Please enter a title.'] })
    // A title of exactly 135 characters is still accepted.
    if (title.length > LONGEST_TITLE) return refuse(context, { title: ['This title is too long.'] })
    addSection(context.var.couple.registry, title)
    return context.json({ data: {} })
  })

  app.delete('/users/registry/section/:id', (context) => {
    deleteSection(context.var.couple.registry, Number(context.req.param('id')))
    return context.json({ data: {} })
  })

  app.post('/SendInfo/registry_item_section_reorder', async (context) => {
    const fields = await fieldsOf(context)
    // Only the order of the sections matters here, so they are reduced to their ids. Items also
    // carry their section, so one request can both sort them and move them between sections.
    const sections = rowsOf(fields, 'sections').map(({ id }) => id)
    reorder(context.var.couple.registry, { items: rowsOf(fields, 'items'), sections })
    return regItems(context)
  })

  app.post('/SendInfo/registry_item', async (context) => {
    deleteItem(context.var.couple.registry, Number((await fieldsOf(context)).delete_item))
    return regItems(context)
  })

  app.post('/users/resources/items/add-gift-card-by-brand', async (context) => {
    const { registry } = context.var.couple
    const { brandid } = await fieldsOf(context)
    // The id is sent as text. If it is missing or no number it becomes NaN, which equals no id, so
    // the request is refused.
    const brand = giftCardBrands.find(({ id }) => id === Number(brandid))
    if (!brand) return refuse(context, { brandid: ['This gift card is not offered any more.'] })
    // A brand is added once at most. A repeated request changes nothing and still gets the current
    // list.
    if (!registry.items.some((item) => item.brandid === brand.id)) {
      addItem(registry, giftCard(brand.friendlyname, { id: brand.id, brand_group: brand.brand }))
      registry.hasAddedItems = true
    }
    return context.json({ data: regItemsOf(context.var.couple) })
  })

  app.post('/SendInfo/edititemdescription', async (context) => {
    const { itemid, description } = await fieldsOf(context)
    const item = context.var.couple.registry.items.find(({ id }) => id === Number(itemid))
    if (!item) return refuse(context, { itemid: ['This item is no longer on your registry.'] })
    // This works for whatever item is on the registry, not just the couple's own ones. The text
    // replaces the old description completely.
    item.description = textOf(description)
    return regItems(context)
  })
}
