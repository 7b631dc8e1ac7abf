import { isRecord, isText } from '@/shell/guards/shape'
import type { RedeemedItem } from '@/shell/records/classicGifts'
import { webAddress } from '@/shell/webAddress'
import { App } from '../../shell/app'
import { classicApiClient } from '../../shell/requests/clients'
import { reloadUserData } from '../../shell/start/appData'
import { hasComeBack } from './redemptions'

const PENDING = 'PENDING'

/** The reply's `data`; nothing after any failure. */
async function dataOf(path: string): Promise<Record<string, unknown> | undefined> {
  try {
    const { data: reply } = await classicApiClient.get<unknown>(path)
    return isRecord(reply) && !reply.error && isRecord(reply.data) ? reply.data : undefined
  } catch (error) {
    console.debug('Could not look at a redemption:', error)
    return undefined
  }
}

async function statusOf({ id }: RedeemedItem): Promise<string | undefined> {
  const item = (await dataOf(`users/resources/item-redemptions/${id}`))?.item_redemption
  const status = isRecord(item) && isText(item.status) ? item.status : PENDING
  const known = App.userData.balance.redeemedItems.find((one) => one.id === id)
  // Money that came back is shown together with the balance that it came back to.
  if (known && !hasComeBack(status)) known.status = status
  return status
}

/** Looks once at everything that was still pending. */
export async function refreshPending(): Promise<void> {
  const pending = App.userData.balance.redeemedItems.filter(({ status }) => status === PENDING)
  const statuses = await Promise.all(pending.map(statusOf))
  if (statuses.some(hasComeBack)) await reloadUserData().catch(console.error)
}

/** Where the code of a gift card, or the card itself, can be seen; nothing while it is not ready. */
export const certificateAddress = async (path: string): Promise<string | undefined> =>
  webAddress((await dataOf(path))?.certificate_link)
