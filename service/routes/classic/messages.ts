/*
 * Records the e-mails that the couple write on the classic pages, marks gifts as thanked, and
 * handles the confirmation of the couple's own address. Writing depends on that confirmation:
 * without it a message is refused. A message can belong to a gift, whose parcel then notes the
 * message's id, and the reply carries the updated history and, in that case, the updated gifts.
 */
import type { ServiceApp } from '../../app'
import { isEmailAddress } from '../../records/account'
import { classicGifts, giftsById } from '../../records/classic/classicGifts'
import { sentMessages } from '../../records/classic/classicSharing'
import type { Couple } from '../../records/couple'
import { photoUrls } from '../../records/photos'
import { sendVerification } from '../account/contactInfo'
import { uploadNamed } from '../../pictures/uploads'
import { fieldsOf } from '../answers'
import { sentText } from '../guests/messages'
import { originOf } from '../webForm'

const MOST_RECIPIENTS = 25

/** The picture of an e-mail: none, the couple's first photo, or an upload by its name. */
function photoOf(couple: Couple, imageId: string): string | undefined {
  const [first] = couple.images
  // A couple without photos gets undefined here, so the e-mail has no picture.
  if (imageId === '-1') return first && photoUrls(first).tablet
  return uploadNamed(couple, imageId)
}

/** The e-mails of the classic pages. They are part of the same history as those of the registry app. */
export function classicMessageRoutes(app: ServiceApp): void {
  app.post('/users/emails/send-to-giver', async (context) => {
    const { couple } = context.var
    const { messages } = couple.guests
    const fields = await fieldsOf(context)
    // A missing field becomes empty text, so the checks below do not have to deal with undefined.
    const text = (name: string) => String(fields[name] ?? '').trim()
    // Empty parts are removed, so `a,,b,` counts as two recipients. An empty field gives an empty
    // list, not a list with one empty address.
    const recipients = text('emailRecipientList').split(',').filter(Boolean)
    // The length is checked separately because `every` is true for an empty list. All conditions
    // lead to one general error, and nothing has been stored by then.
    const isGood =
      couple.user.email_verified_at !== null &&
      recipients.length > 0 &&
      recipients.length <= MOST_RECIPIENTS &&
      recipients.every(isEmailAddress) &&
      Boolean(text('emailSubject') && text('bridge_send_email_themessage'))
    if (!isGood) return context.json({ data: { status: 'error' } })

    // One more than the highest id, whatever the order of the list: 4 and 2 give 5. The 0 makes
    // the first message number 1.
    const id = Math.max(0, ...messages.map((message) => message.id)) + 1
    // Put at the front, so the newest message comes first in the history.
    messages.unshift({
      id,
      subject: text('emailSubject'),
      email_content: text('bridge_send_email_themessage'),
      sent_text: sentText(recipients),
      send_key: context.var.sendKey,
      recipients,
      photo: photoOf(couple, text('imageId')),
    })
    // The first gift found gets the note. Without a gift the note is skipped, and `giftresult` is
    // undefined, which JSON leaves out of the reply.
    const [gift] = giftsById(couple, text('strGiftIds'))
    // A type that is missing, 0 or no number becomes 1.
    gift?.parcel.notes.push({ messageid: id, type: Number(text('giftMessageType')) || 1 })
    const origin = originOf(context)
    // Built after the note was added, so the returned gifts already include it.
    const giftresult = gift && classicGifts(couple, origin)
    return context.json({ data: { status: 'success', result: sentMessages(couple, origin), giftresult } })
  })

  app.post('/SendInfo/thanked', async (context) => {
    const { couple } = context.var
    const { itemid, thanked } = await fieldsOf(context)
    const [gift] = giftsById(couple, itemid)
    if (!gift) return context.json({ status: 'This gift is not there any more.' })
    // Only the text `true` sets the mark; other values take it back.
    gift.parcel.thanked = thanked === 'true'
    return context.json({ status: 'success', items: classicGifts(couple, originOf(context)).list })
  })

  app.get('/users/user-email/check-email-confirmed', (context) =>
    context.json({ message: context.var.couple.user.email_verified_at ? 'success' : 'not confirmed' }),
  )

  app.post('/SendInfo/emailverify', (context) => {
    const { couple } = context.var
    // Checked first, so that no verification is sent for an address that is already confirmed.
    if (couple.user.email_verified_at) return context.text('email already confirmed')
    sendVerification(couple)
    return context.text('sent')
  })
}
