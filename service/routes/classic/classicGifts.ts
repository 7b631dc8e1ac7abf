/*
 * Lists the couple's gifts, marks their progress, records gifts that were given elsewhere, exports
 * a CSV file and redeems gift cards. The routes look gifts up in the couple's own records and
 * change them in place; a changed list is sent back with the answer. A redemption is tied to its
 * gift by purchased_id, which is how a repeated request and the later look-up find the same code.
 */
import type { Context } from 'hono'
import { classicGifts, giftsById, receivedGifts } from '../../records/classic/classicGifts'
import type { Couple } from '../../records/couple'
import { isHidden, isPledged, isThere, type Gift, type Parcel } from '../../records/money/gifts'
import { changeRecordedGift, recordGift, type RecordedGift } from '../../records/money/giving'
import { codeOf, payOut } from '../../records/money/payouts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { storesEachField } from '../../middleware/storedFields'
import { isEmailAddress } from '../../records/account'
import { csvDownload } from '../../spreadsheets/spreadsheet'
import { fieldsOf, notFound, textOf } from '../answers'
import { requireConfirmation } from '../account/confirmation'
import { originOf } from '../webForm'

type Request = Context<ServiceEnv>

const columns = ['Date', 'Giver', 'Email', 'Gift', 'Quantity', 'Amount', 'Message']

/** The fields of a gift that each request sets. */
const steps: Record<string, Partial<Parcel>> = {
  giftopened: { opened: true },
  giftrevealed: { revealed: true },
  giftreceived: { received: true, revealed: true },
}

const listOf = (context: Request) => receivedGifts(context.var.couple, originOf(context))

/**
 * Checks the typed fields, and gives undefined if the giver or title is empty, the amount is not a
 * number from 0 up, or an e-mail address is malformed. Without a typed price, the known gift's
 * price stays, and a new gift gets 0.
 */
function recordedGift(fields: Record<string, unknown>, known?: Gift): RecordedGift | undefined {
  const amount = Number(fields.item_price ?? known?.itemprice ?? '')
  const [giver, title, email] = [fields.giver_name, fields.gift_title, fields.giver_email].map(textOf)
  // "!(amount >= 0)" also refuses NaN, which a price like "abc" becomes; "amount < 0" would let it
  // through.
  if (!giver || !title || !(amount >= 0) || (email && !isEmailAddress(email))) return undefined
  return { giver, title, email: email ?? '', amount, thanked: Boolean(Number(fields.sent_note)) }
}

/** Saves or deletes a gift that the couple has recorded itself. Returns "success" or an error message. */
function changeList(couple: Couple, fields: Record<string, unknown>): string {
  const { gifts } = couple
  // "delete" takes precedence over "itemid". Without either, the id is 0, which stands for a new
  // gift.
  const id = Number(fields.delete ?? fields.itemid ?? 0)
  // Only gifts with usercreated can be found here, so a guest's gift can be neither edited nor
  // deleted by its id.
  const known = gifts.purchased.find((gift) => gift.id === id && gift.usercreated)
  if (id && !known) return 'This gift is no longer in your list.'
  if (fields.delete !== undefined) {
    gifts.purchased = gifts.purchased.filter((gift) => gift !== known)
    return 'success'
  }
  const recorded = recordedGift(fields, known)
  if (!recorded) return 'Please enter who gave it, and what it was.'
  if (known) changeRecordedGift(known, recorded)
  else recordGift(couple, recorded)
  return 'success'
}

function sheetRow(gift: Gift): (string | number)[] {
  const { name, itemname, itemprice, number, parcel } = gift
  // The first ten characters are the day: "2026-01-05T12:00:00Z" gives "2026-01-05".
  const giver = [gift.purchased.slice(0, 10), name, parcel.email]
  // Until the couple reveals a pledge, the app shows only who has made it.
  if (isPledged(gift) && !parcel.revealed) return [...giver, 'A surprise', '', '', '']
  // The price is per piece, so 2 pieces at 27.5 give "55.00".
  return [...giver, itemname, number, (itemprice * number).toFixed(2), parcel.message]
}

const redemptionOf = ({ gifts }: Couple, { id }: Gift) =>
  gifts.redemptions.find(({ purchased_id }) => purchased_id === id)

/** The gifts on the classic pages. */
export function classicGiftRoutes(app: ServiceApp): void {
  app.get('/SendInfo/gifts_data', (context) =>
    context.json(classicGifts(context.var.couple, originOf(context))),
  )

  for (const [step, mark] of Object.entries(steps)) {
    app.post(`/SendInfo/${step}`, async (context) => {
      // Only the first gift that the ids yield is marked. If there is none, the answer is still
      // status 200, with "error" in its text.
      const [gift] = giftsById(context.var.couple, (await fieldsOf(context)).ids)
      if (!gift) return context.text(JSON.stringify({ status: 'error' }))
      Object.assign(gift.parcel, mark)
      return context.text(JSON.stringify({ status: 'ok', list: listOf(context) }))
    })
  }

  app.post('/users/user-offline-gift', storesEachField(), async (context) => {
    const status = changeList(context.var.couple, await fieldsOf(context))
    // The list is included only after a success; otherwise the status holds the message to show.
    return context.json({ data: { status, ...(status === 'success' && { items: listOf(context) }) } })
  })

  app.get('/users/get-gifts/csv', (context) => {
    // Gifts that isThere rejects or isHidden reports get no row at all, unlike an unrevealed
    // pledge, whose row is merely shortened.
    const gifts = context.var.couple.gifts.purchased.filter((gift) => isThere(gift) && !isHidden(gift))
    return csvDownload(context, 'Gifts.csv', [columns, ...gifts.map(sheetRow)])
  })

  /** A gift card with a code. Repeated requests redeem the gift only once. */
  app.post('/users/redemptions/designated', requireConfirmation, async (context) => {
    const { couple } = context.var
    const { data } = await fieldsOf(context)
    const [gift] = giftsById(couple, (data as { purchased_id?: unknown } | undefined)?.purchased_id)
    if (!gift?.brand) return notFound(context)
    const earlier = redemptionOf(couple, gift)
    // Has to come before payOut, or each repeated request would make another payout for the same
    // gift.
    if (earlier) return context.json({ data: { code: codeOf(earlier) } })
    // The amount is added to the balance and redeemed from there.
    gift.fund_status = 'TRANSFERRED'
    // The couple learns what the gift is by redeeming it, so it no longer counts as a surprise in
    // the list or the CSV file.
    gift.parcel.revealed = true
    const payout = { brand: gift.brand, redemption_value: gift.itemprice, purchased_id: gift.id }
    return context.json({ data: { code: codeOf(payOut(couple, { ...payout, status: 'PROCESSED' })) } })
  })

  app.post('/users/redemptions/lookup/wvcode', async (context) => {
    const { couple } = context.var
    const [gift] = giftsById(couple, (await fieldsOf(context)).purchased_id)
    // Only looks for an existing code and never redeems: a gift that has not been redeemed gets
    // the same 404 as an unknown one.
    const redemption = gift && redemptionOf(couple, gift)
    return redemption ? context.json({ data: { code: codeOf(redemption) } }) : notFound(context)
  })
}
