import { readAs } from '@/shell/guards/shape'
import { isGifts } from '@/shell/records/classicGifts'
import { formClient } from '../../shell/requests/clients'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { getAppData, reloadUserData } from '../../shell/start/appData'

/** Reloads the gifts. If that fails, it reloads all data of the couple, which can show the road-block. */
export async function refreshGifts(): Promise<void> {
  try {
    const store = numberRequest('gifts')
    const { data } = await formClient.get<unknown>('/SendInfo/gifts_data')
    store(readAs(data, isGifts, 'the gifts'))
  } catch (error) {
    console.error(error)
    await getAppData()
  }
}

/** Loads gifts and balance in the background. Until that succeeds, the list stays as it is. */
export function updateGifts(): void {
  reloadUserData().catch((error: unknown) => console.debug('The gifts are loaded again later:', error))
}
