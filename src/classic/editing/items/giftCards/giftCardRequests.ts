import { productAnalytics } from '@/platform/tracking/analytics'
import { additionsTo } from '@/shell/changes/traces'
import { isRecord, isSet } from '@/shell/guards/shape'
import { trackGAEvent } from '@/shell/native/trackGA'
import type { ClassicItem, RegistryGiftCardBrand } from '@/shell/records/regitems'
import { App } from '../../../shell/app'
import { inUserData, sendForRecord } from '../../../shell/requests/changes'
import { reloadUserData } from '../../../shell/start/appData'
import { readRegItems } from '../../../shell/start/userData'
import { intercomClient } from '../../../shell/tools/intercomClient'
import { deleteItem } from '../editor/itemRequests'
import { findRegItemById } from '../findRegItemById'
import { reloadItems } from '../registrySections'

const regItemsIn = (reply: unknown) => readRegItems(isRecord(reply) && reply.data)

const additions = additionsTo(reloadUserData, () =>
  App.userData.regitems.giftcardBrands.filter(({ itemid }) => isSet(itemid)),
)

function report({ friendlyname, description, faceplate_link, item_price }: RegistryGiftCardBrand): void {
  productAnalytics.track('Registry Item Added', {
    Method: 'Add Popular Gift',
    'Item Name': friendlyname,
    'Description?': description,
    'URL?': faceplate_link,
    '# Requested': 1,
    '# Remaining': 1,
    'Item Price': item_price,
    'Item Currency': App.userData.currency.name,
  })
  trackGAEvent('GiftCard', 'AddToRegistry', 'highValue')
}

export async function addBrand(brand: RegistryGiftCardBrand): Promise<void> {
  await reloadItems()
  // The partner may have added it on another phone.
  const isAdded = App.userData.regitems.list.some(({ brandid }) => String(brandid) === String(brand.id))
  if (isAdded) return reloadUserData()
  await sendForRecord(
    'regitems',
    '/users/resources/items/add-gift-card-by-brand',
    { brandid: brand.id },
    {
      read: regItemsIn,
      ifLost: additions(String(brand.id), (added) => added.some(({ id }) => String(id) === String(brand.id))),
    },
  )
  intercomClient.updateGCItems()
  report(brand)
}

export const saveDescription = (id: ClassicItem['id'], description: string): Promise<void> =>
  sendForRecord(
    'regitems',
    '/SendInfo/edititemdescription?j=1',
    { itemid: id, description },
    {
      read: readRegItems,
      ifLost: inUserData(() => findRegItemById(id)?.description.trim() === description.trim()),
    },
  )

export const removeCard = (id: ClassicItem['id']): Promise<void> => deleteItem(id, regItemsIn)
