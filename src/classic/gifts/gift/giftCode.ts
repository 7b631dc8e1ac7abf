import { openAttempts } from '@/shell/changes/openAttempts'
import { newSendKey } from '@/shell/changes/sendKey'
import { expectShape, isText, shape } from '@/shell/guards/shape'
import type { ReceivedGift } from '@/shell/records/classicGifts'
import { inUserData, sendJson } from '../../shell/requests/changes'
import { postJSON } from '../../shell/requests/postJSON'
import { App } from '../../shell/app'

export const isMembership = ({ brand }: ReceivedGift) => ['AMAZON_PRIME', 'AMAZON_AUDIBLE'].includes(brand)

const hasCode = shape<{ data: { code: string } }>({
  data: shape<{ code: string }>({ code: (value): value is string => isText(value) && value !== '' }),
})
const readCode = (reply: unknown) => expectShape(reply, hasCode, 'the code of a gift card').data.code

async function lookUpCode({ id }: ReceivedGift): Promise<string> {
  const path = 'users/redemptions/lookup/wvcode'
  return readCode(await postJSON(App.isApp ? App.wvHost + path : `/${path}`, { purchased_id: id }))
}

const attempts = openAttempts(newSendKey)

/** A gift is redeemed only once, so its key stays, even after the response has arrived. */
function sendKeyOf({ id }: ReceivedGift): string {
  const key = attempts.noteOf(id)
  attempts.keep(id, key)
  return key
}

/** Redeems the gift card; gives nothing when the response got lost and the gift is redeemed. */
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

/** The code that the couple gets for its gift card. Redeeming can need a one-time code, which `withCode` asks for. */
export async function fetchCode(
  gift: ReceivedGift,
  withCode: (request: () => Promise<string | undefined>) => Promise<string | undefined>,
): Promise<string> {
  const redeemed = gift.revealed ? undefined : await withCode(() => requestRedemption(gift))
  return redeemed ?? lookUpCode(gift)
}
