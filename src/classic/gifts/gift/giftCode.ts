import { openAttempts } from '@/shell/changes/openAttempts'
import { newSendKey } from '@/shell/changes/sendKey'
import { readAs, isCode, shape, where } from '@/shell/guards/shape'
import type { ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { giftById } from '../../shell/gifts/gifts'
import { inUserData, sendJson } from '../../shell/requests/changes'
import { postJSON } from '../../shell/requests/postJSON'
import { reloadUserData } from '../../shell/start/appData'

export const isMembership = ({ brand }: ReceivedGift) => ['AMAZON_PRIME', 'AMAZON_AUDIBLE'].includes(brand)

const hasCode = shape({ data: shape({ code: where(isCode, (code) => code !== '') }) })
const readCode = (reply: unknown) => readAs(reply, hasCode, 'the code of a gift card').data.code

async function lookUpCode({ id }: ReceivedGift): Promise<string> {
  const path = 'users/redemptions/lookup/wvcode'
  return readCode(await postJSON(App.isApp ? App.wvHost + path : `/${path}`, { purchased_id: id }))
}

const attempts = openAttempts(newSendKey)

/** A gift can only be redeemed once, so its key is kept even after a response. */
function sendKeyOf({ id }: ReceivedGift): string {
  const key = attempts.noteOf(id)
  attempts.keep(id, key)
  return key
}

/** Redeems the gift card. Returns `undefined` if the response got lost but the gift was redeemed. */
function requestRedemption(gift: ReceivedGift): Promise<string | undefined> {
  const body = {
    brand: gift.brand,
    amount: gift.items[0]?.price,
    account_type: 'designated',
    data: { purchased_id: gift.id },
    send_key: sendKeyOf(gift),
  }
  const isRedeemed = inUserData(({ gifts }) => gifts.list.some((one) => one.id === gift.id && one.revealed))
  return sendJson('/users/redemptions/designated', body, { read: readCode, ifLost: isRedeemed })
}

/** The code of the couple's gift card. Redeeming can require a one-time code, for which `withCode` asks. */
export async function fetchCode(
  gift: ReceivedGift,
  withCode: (request: () => Promise<string | undefined>) => Promise<string | undefined>,
): Promise<string> {
  // The response to an earlier attempt may have got lost.
  if (!gift.revealed && attempts.has(gift.id)) await reloadUserData()
  const isRedeemed = giftById(gift.id)?.revealed
  const redeemed = isRedeemed ? undefined : await withCode(() => requestRedemption(gift))
  return redeemed ?? lookUpCode(gift)
}
