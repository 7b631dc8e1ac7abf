import { orderSaver } from '@/shell/changes/savedOrder'
import type { ClassicItem, RegItems } from '@/shell/records/regitems'
import { App } from '../../../shell/app'
import { inUserData, onceInUserData, sendForRecord, sendJson } from '../../../shell/requests/changes'
import { numberRequest } from '../../../shell/requests/wholeRecords'
import { readRegItems } from '../../../shell/start/userData'
import { intercomClient } from '../../../shell/tools/intercomClient'
import { findRegItemById } from '../findRegItemById'
import { reloadItems } from '../registrySections'
import { holdsOrder, keysOf, orderOf, rowsOf, type Order } from './listRows'

/** After this time, the couple can retry a deletion. */
const DELETION_TIMEOUT = 3_000

async function sendOrder(order: Order): Promise<void> {
  await sendForRecord(
    'regitems',
    '/SendInfo/registry_item_section_reorder?j=1',
    { ...order, expect_response: 'true' },
    { read: readRegItems, ifLost: inUserData(({ regitems }) => holdsOrder(regitems, order)) },
  )
  intercomClient.updateGCItems()
}

const rowsNow = () => rowsOf(App.userData.regitems)

export const itemOrder = orderSaver(
  reloadItems,
  () => keysOf(rowsNow()),
  (keys) => {
    const rows = new Map(rowsNow().map((row) => [row.key, row]))
    return sendOrder(orderOf(keys.flatMap((key) => rows.get(key) ?? [])))
  },
)

export async function deleteItem(id: ClassicItem['id']): Promise<void> {
  await sendForRecord(
    'regitems',
    '/SendInfo/registry_item?j=1',
    { delete_item: id, expect_response: 'true' },
    { read: readRegItems, timeout: DELETION_TIMEOUT, ifLost: onceInUserData(() => !findRegItemById(id)) },
  )
  intercomClient.updateGCItems()
}

/** Changes a setting of the list. Responses to older requests must not reset it. */
async function change(
  path: string,
  data: object,
  changed: Partial<Pick<RegItems, 'type' | 'giftAnyAmount'>>,
) {
  const store = numberRequest('regitems')
  const isHeld = ({ regitems }: { regitems: RegItems }) =>
    Object.entries(changed).every(([name, value]) => Number(regitems[name as 'type']) === Number(value))
  await sendJson(path, data, { ifLost: inUserData(isHeld) })
  if (!store({ ...App.userData.regitems, ...changed })) Object.assign(App.userData.regitems, changed)
}

export function switchList(isOn: boolean): Promise<void> {
  const type = isOn ? 0 : 1
  return change('/users/registry/type', { type }, { type })
}

export function switchAnyAmount(isOn: boolean): Promise<void> {
  const flag = Number(isOn)
  return change('/users/registry/items/any-amount-item', { any_amount_item: flag }, { giftAnyAmount: flag })
}
