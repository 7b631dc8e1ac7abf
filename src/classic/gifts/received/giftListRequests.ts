import { expectShape } from '@/shell/guards/shape'
import { isGifts } from '../../shell/gifts/gifts'
import { formClient } from '../../shell/requests/clients'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { getAppData } from '../../shell/start/appData'

/** Brings the gifts up to date; where that fails, all of the couple's data, and a road-block where that fails too. */
export async function refreshGifts(): Promise<void> {
  try {
    const store = numberRequest('gifts')
    const { data } = await formClient.get<unknown>('/SendInfo/gifts_data')
    store(expectShape(data, isGifts, 'the gifts'))
  } catch (error) {
    console.error(error)
    await getAppData()
  }
}
