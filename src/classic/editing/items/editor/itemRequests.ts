import { productAnalytics } from '@/platform/tracking/analytics'
import { additionsTo } from '@/shell/changes/traces'
import type { Trace } from '@/shell/changes/confirmed'
import { RefusedError } from '@/shell/failures'
import { readAs, isRecord } from '@/shell/guards/shape'
import type { ClassicItem, RegItems } from '@/shell/records/regitems'
import { App } from '../../../shell/app'
import { inUserData, onceInUserData, sendForRecord } from '../../../shell/requests/changes'
import { reloadUserData } from '../../../shell/start/appData'
import { readRegItems } from '../../../shell/start/userData'
import { findRegItemById } from '../findRegItemById'
import { isItemChanged, NEW_ITEM, storedValues, valuesOf, type ItemValues } from './itemValues'

const allItems = () => App.userData.regitems.list

/** Reads the new list from the response. This route reports errors with status 200. */
const listIn =
  (name: 'items' | 'list') =>
  (reply: unknown): RegItems => {
    const { message, data } = readAs(reply, isRecord, 'a reply with the items')
    if (message !== 'OK' && message !== undefined) throw new RefusedError(data)
    return readRegItems(isRecord(data) && { list: data[name] })
  }

const additions = additionsTo(reloadUserData, allItems)
const holds = (typed: ItemValues) => (item: ClassicItem) =>
  !isItemChanged({ ...valuesOf(item), itemid: typed.itemid }, typed)

function traceOf(typed: ItemValues): Trace {
  if (typed.itemid === NEW_ITEM) return additions(JSON.stringify(typed), (added) => added.some(holds(typed)))
  return inUserData(() => {
    const item = findRegItemById(typed.itemid)
    return item !== null && holds(typed)(item)
  })
}

function report(typed: ItemValues): void {
  productAnalytics.track('Registry Item Added', {
    Method: 'Add Custom Gift',
    'Item Name': typed.txt_item_name,
    'Description?': typed.txt_item_desc,
    'URL?': typed.txt_item_url,
    '# Requested': typed.txt_item_req,
    '# Remaining': typed.txt_item_need,
    'Item Currency': App.userData.currency.symbol,
    'Item Price': typed.txt_item_price,
  })
}

/** Of a stored item, `edited` has the fields that were edited. The others go back as the server has sent them. */
export async function saveItem(typed: ItemValues, edited?: Partial<ItemValues>): Promise<void> {
  const item = findRegItemById(typed.itemid)
  const change = item ? 'update-custom-item' : 'add-custom-item'
  const fields = item
    ? // Guests can give items at any time, so the server needs the number before the edit to apply the couple's change.
      { ...storedValues(item), ...edited, txt_item_need_before: valuesOf(item).txt_item_need }
    : typed
  await sendForRecord('regitems', `/users/registry/${change}?returnItemsList=1`, fields, {
    read: listIn('items'),
    ifLost: traceOf(typed),
  })
  report(typed)
}

export const deleteItem = (id: ClassicItem['id'], read = listIn('list')): Promise<void> =>
  sendForRecord(
    'regitems',
    '/users/registry/delete-registry-item',
    { delete_item: id },
    { read, ifLost: onceInUserData(() => !findRegItemById(id)) },
  )
