/*
 * Adds, updates and deletes the items that the couple describe themselves. Adding and updating
 * share `typedItem`, which returns either the parsed item or an error message, and the handlers
 * tell them apart by checking for a string. The registry is not touched until the form has passed.
 * An update also has to reconcile the number of remaining items with gifts made in the meantime.
 * Successful requests answer with the rebuilt list.
 */
import type { RegistryItem } from '@/shell/records/items'
import { ITEM_PRICES } from '../../records/classic/classicPayments'
import { deleteItem, regItemsOf } from '../../records/classic/regitems'
import { itemPicture } from '../../records/itemPictures'
import type { Couple } from '../../records/couple'
import { isThere } from '../../records/money/gifts'
import { addItem, OWN_ITEM } from '../../records/registry'
import type { ServiceApp } from '../../app'
import { storesEachField } from '../../middleware/storedFields'
import { fieldsOf, linkOf, textOf } from '../answers'

const LONGEST_NAME = 135

const itemsOf = (couple: Couple) => ({ message: 'OK', data: { items: regItemsOf(couple).list } })

/** Errors are sent with status 200. */
const no = (message: string) => ({ message: 'Error', data: { message } })

/** The parsed form, or the error message. */
function typedItem(fields: Record<string, unknown>) {
  const name = textOf(fields.txt_item_name)
  const link = linkOf(fields.txt_item_url)
  // A missing field or one that is no number becomes NaN, which the integer checks below reject.
  // An empty field becomes 0, which is too low for the requested number but valid for the
  // remaining one.
  const numRequested = Number(fields.txt_item_req)
  const numRemaining = Number(fields.txt_item_need)
  const price = Number(fields.txt_item_price)
  const { maximum_amount } = ITEM_PRICES
  if (!name) return 'Please give your item a name.'
  if (name.length > LONGEST_NAME) return 'This name is too long.'
  // The address is optional. It is an error only if something was typed that `linkOf` does not
  // accept.
  if (!link && textOf(fields.txt_item_url)) return 'Please enter the address of a web page.'
  if (!Number.isInteger(numRequested) || numRequested < 1) return 'Please say how many you would like.'
  // With 4 requested, 0 to 4 may remain.
  if (!Number.isInteger(numRemaining) || numRemaining < 0 || numRemaining > numRequested) {
    return 'No more can remain than you ask for.'
  }
  // The range is negated as a whole so that NaN fails too. The maximum itself is allowed.
  if (!(price > 0 && price <= maximum_amount)) return `Please enter a price of up to ${maximum_amount}.`
  return { name, link, description: textOf(fields.txt_item_desc), numRequested, numRemaining, price }
}

/**
 * The new number of remaining items. Guests may have given some since the editor was opened, so the stored number
 * changes only by what the couple has changed: the difference from `before`. Older apps do not send `before`; then no
 * more can remain than the requested number less what was given.
 */
function remainingOf(
  { gifts }: Couple,
  item: RegistryItem,
  { numRequested, numRemaining }: Pick<RegistryItem, 'numRequested' | 'numRemaining'>,
  before: unknown,
): number {
  // Gifts point to their item by object identity, so `item` must be the registry's own object and
  // not a copy. The numbers are added up, because one gift can cover several pieces.
  const given = gifts.purchased
    .filter((gift) => gift.item === item && isThere(gift))
    .reduce((sum, { number }) => sum + number, 0)
  // If the editor was opened with 5 remaining, guests then left 3, and the couple enter 6, the
  // result is 3 + 6 - 5 = 4, but never more than requested. Without `before`, 6 requested, 2 given
  // and 5 entered give the smaller of 5 and 6 - 2, which is 4.
  const remaining =
    before === undefined
      ? Math.min(numRemaining, Number(numRequested) - given)
      : Math.min(item.numRemaining + numRemaining - Number(before), Number(numRequested))
  // The difference can go below zero: with 1 left in the record, lowering 5 to 2 gives 1 + 2 - 5 =
  // -2, which is stored as 0.
  return Math.max(0, remaining)
}

/** The couple's own items, as their editor saves and deletes them. */
export function customItemRoutes(app: ServiceApp): void {
  app.post('/users/registry/add-custom-item', storesEachField('itemid'), async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const typed = typedItem(fields)
    if (typeof typed === 'string') return context.json(no(typed))
    addItem(couple.registry, { ...typed, ...itemPicture(couple, Number(fields.item_image_id)) })
    couple.registry.hasAddedItems = true
    return context.json(itemsOf(couple))
  })

  app.post('/users/registry/update-custom-item', storesEachField(), async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const item = couple.registry.items.find(({ id }) => id === Number(fields.itemid))
    // An unknown id and an item that is not the couple's own get the same answer, since `item` is
    // undefined in the first case.
    if (item?.product_id !== OWN_ITEM) return context.json(no('This item is no longer on your registry.'))
    const typed = typedItem(fields)
    if (typeof typed === 'string') return context.json(no(typed))
    // An item without a picture counts as empty text, so an empty form field is no change.
    const isNewPicture = String(item.imageid ?? '') !== fields.item_image_id
    // This must run before the assignment below, which overwrites the stored number that the
    // calculation starts from.
    const numRemaining = remainingOf(couple, item, typed, fields.txt_item_need_before)
    // The item is changed in place, because gifts refer to this very object. `numRemaining` comes
    // after `typed` so that the reconciled number wins over the typed one. For an unchanged
    // picture `false` is assigned, which adds nothing.
    Object.assign(
      item,
      typed,
      { numRemaining },
      isNewPicture && itemPicture(couple, Number(fields.item_image_id)),
    )
    return context.json(itemsOf(couple))
  })

  app.post('/users/registry/delete-registry-item', async (context) => {
    const { couple } = context.var
    deleteItem(couple.registry, Number((await fieldsOf(context)).delete_item))
    return context.json({ message: 'OK', data: regItemsOf(couple) })
  })
}
