import { hasError } from '@/shell/failures'
import { isRecord, isText } from '@/shell/guards/shape'
import type { RedeemedItem } from '@/shell/records/classicGifts'
import { safeAddress } from '@/shell/webAddress'
import { App } from '../../shell/app'
import { classicApiClient } from '../../shell/requests/clients'
import { reloadUserData } from '../../shell/start/appData'
import { wasReturned } from './redemptions'

const PENDING = 'PENDING'

/** Returns the `data` of the response; `undefined` after an error. */
async function dataOf(path: string): Promise<Record<string, unknown> | undefined> {
  try {
    const { data: reply } = await classicApiClient.get<unknown>(path)
    return isRecord(reply) && !hasError(reply) && isRecord(reply.data) ? reply.data : undefined
  } catch (error) {
    console.debug('Could not look at a redemption:', error)
    return undefined
  }
}

async function statusOf({ id }: RedeemedItem): Promise<string | undefined> {
  const item = (await dataOf(`users/resources/item-redemptions/${id}`))?.item_redemption
  const status = isRecord(item) && isText(item.status) ? item.status : PENDING
  const known = App.userData.balance.redeemedItems.find((one) => one.id === id)
  // If a payout was returned, the balance is reloaded with it.
  if (known && !wasReturned(status)) known.status = status
  return status
}

/** Checks all pending redemptions once. */
export async function refreshPending(): Promise<void> {
  const pending = App.userData.balance.redeemedItems.filter(({ status }) => status === PENDING)
  const statuses = await Promise.all(pending.map(statusOf))
  if (statuses.some(wasReturned)) await reloadUserData().catch(console.error)
}

/** The URL of a gift card or its code; `undefined` until it is ready. */
export const certificateAddress = async (path: string): Promise<string | undefined> =>
  safeAddress((await dataOf(path))?.certificate_link)
