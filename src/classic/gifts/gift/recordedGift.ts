import { additionsTo } from '@/shell/changes/traces'
import type { IfLost, Trace } from '@/shell/changes/confirmed'
import { isSurelyRefused, RefusedError } from '@/shell/failures'
import { trimmed } from '@/shell/forms/values'
import { typedAmount } from '@/shell/money'
import { readAs, isRecord, isText, shape } from '@/shell/guards/shape'
import { isGiftList, type ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { giftById } from '../../shell/gifts/gifts'
import { inUserData, onceInUserData, sendJson } from '../../shell/requests/changes'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { lacksOnlyGifts, reloadUserData } from '../../shell/start/appData'
import { isValidEmailAddress } from '@/shell/session/emailAddress'
import { getString } from '../../shell/texts'

/** The form values of a gift that the couple records itself. */
export interface RecordedGift {
  itemid?: number
  giver_name: string
  giver_email: string
  gift_title: string
  item_price: string
  /** Empty until the box was used. */
  sent_note: boolean | ''
}

export const blankGift = (): RecordedGift => ({
  giver_name: '',
  giver_email: '',
  gift_title: '',
  item_price: '',
  sent_note: '',
})

export const recordOf = (gift: ReceivedGift): RecordedGift => ({
  itemid: Number(gift.id),
  giver_name: gift.giver,
  giver_email: gift.email,
  gift_title: gift.items[0]?.name ?? '',
  item_price: String(gift.total ?? ''),
  sent_note: Boolean(gift.thanked),
})

const PLAIN_NAME = /^[a-z\d' -]+$/i
/** Characters that are not allowed in names, except in titles. */
const TITLE_SIGN = /[a-z\d `!"?$%&*()_+={}[\]:;@~#|<>,.'/\\^-]/i

const plain = <Values extends Partial<RecordedGift>>(values: Values): Values => ({
  ...trimmed(values),
  // Phones insert curly apostrophes ("O’Brien").
  ...(values.giver_name && { giver_name: values.giver_name.trim().replaceAll('’', "'") }),
})

/** An empty amount equals 0, and an unused box equals "no". */
export function isEdited(typed: RecordedGift, saved: RecordedGift): boolean {
  const told = (values: RecordedGift) => {
    const { giver_name, giver_email, gift_title, item_price, sent_note } = plain(values)
    return JSON.stringify([giver_name, giver_email, gift_title, Number(item_price), Boolean(sent_note)])
  }
  return told(typed) !== told(saved)
}

/** The error messages of invalid fields, in their order. What is `stored` may stay, although it could not be typed. */
export function complaints(
  values: RecordedGift,
  stored?: RecordedGift,
): Partial<Record<keyof RecordedGift, string>> {
  const { giver_name, giver_email, gift_title, item_price } = plain(values)
  const isWrong = (name: keyof RecordedGift, isValid: boolean) => !isValid && values[name] !== stored?.[name]
  const isAmount = item_price === '' || typedAmount(item_price) !== undefined
  const isEmail = giver_email === '' || isValidEmailAddress(giver_email)
  return {
    ...(isWrong('item_price', isAmount) && { item_price: getString('lbl_invalid_number') }),
    ...(isWrong('giver_name', PLAIN_NAME.test(giver_name)) && {
      giver_name: getString('error_provide_name'),
    }),
    ...(isWrong('giver_email', isEmail) && { giver_email: getString('msg_provide_email') }),
    ...(isWrong('gift_title', TITLE_SIGN.test(gift_title)) && {
      gift_title: getString('error_provide_title'),
    }),
  }
}

const hasItems = shape<{ items: ReceivedGift[] }>({ items: isGiftList })

/** The outcome is "success" or the reason of a refusal. */
function throwIfRefused(data: Record<string, unknown>): void {
  const { status } = data
  if (!isText(status) || status === 'success') return
  // The gift may have been deleted, so the list is reloaded.
  App.userData.gifts.needsRefresh = 1
  throw new RefusedError({ message: status })
}

function readReply(reply: unknown): ReceivedGift[] {
  const { data } = readAs(reply, isRecord, 'a reply with the gifts')
  throwIfRefused(readAs(data, isRecord, 'the outcome'))
  return readAs(data, hasItems, 'the gifts').items
}

/** An error response has the reason in the same place. */
function readError(error: unknown): never {
  const reply = isSurelyRefused(error) && error.reply
  if (isRecord(reply) && isRecord(reply.data)) throwIfRefused(reply.data)
  throw error
}

async function send(body: object, ifLost: IfLost): Promise<void> {
  const store = numberRequest('gifts')
  const list = await sendJson('/users/user-offline-gift', body, { ifLost, read: readReply }).catch(readError)
  if (!list || store({ ...App.userData.gifts, list, needsRefresh: 0 })) return
  await reloadUserData().catch(console.error)
}

const holds = (gift: ReceivedGift, sent: RecordedGift) =>
  Boolean(gift.usercreated) && !isEdited(recordOf(gift), sent)

const additions = additionsTo(reloadUserData, () =>
  // A list that is out of date can lack older gifts, which would pass for the new one.
  App.userData.gifts.needsRefresh ? undefined : App.userData.gifts.list,
)

function additionOf(sent: RecordedGift): Trace {
  const trace = additions(JSON.stringify(sent), (newGifts) => newGifts.some((gift) => holds(gift, sent)))
  async function wasMade(): Promise<boolean> {
    try {
      return await trace.wasMade()
    } catch (error) {
      if (!lacksOnlyGifts(error)) throw error
      // The gift is sent again with the same key.
      return false
    }
  }
  return { ...trace, wasMade }
}

/** Of a stored gift, `edited` has the fields that were edited. */
export function saveGift(values: RecordedGift, edited: Partial<RecordedGift> = values): Promise<void> {
  const sent = { ...values, ...plain(edited) }
  const { itemid } = sent
  const trace = itemid
    ? inUserData(({ gifts }) => gifts.list.some((gift) => Number(gift.id) === itemid && holds(gift, sent)))
    : additionOf(sent)
  // An amount that could not be read is not sent, so that the server keeps it.
  const isAmountUnknown = sent.item_price === '' && edited.item_price === undefined
  return send(isAmountUnknown ? { ...sent, item_price: undefined } : sent, trace)
}

export const deleteGift = ({ id }: ReceivedGift): Promise<void> =>
  send(
    { delete: id },
    onceInUserData(() => !giftById(id)),
  )
