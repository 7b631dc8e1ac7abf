/*
 * Keeps the couple's e-mails to guests: it uploads a photo, previews a draft, stores a message and
 * shows it again later. The upload returns an id, which the app passes back for the preview and
 * for sending; the photo's address is rebuilt from it. Preview and later view use the same drawing
 * function, so both look alike. Messages are stored in the couple's guest record, newest first.
 */
import type { Couple } from '../../records/couple'
import type { ServiceApp } from '../../app'
import { asPhoto, bytesOf, keepUpload } from '../../pictures/uploads'
import { fieldsOf, notFound, ownRecord, refuse } from '../answers'
import { originOf } from '../webForm'
import { drawEmail } from './email'

const MAX_RECIPIENTS = 200
const PHOTO_WIDTH = 1200
const NOT_VERIFIED = { code: 2, title: 'Please verify your identity first.' }
const EMAIL_ADDRESS = /^[^\s@]+@[^\s@]+\.[a-z]{2,}$/i

const isVerified = ({ user }: Couple) => ['VERIFIED', 'STRIPE_VERIFIED'].includes(user.fraud_status ?? '')
/**
 * Number keeps any other text out of the path, and the account's id ties the photo to its couple.
 * A missing id gives NaN, for which no upload is found, so the e-mail has no photo.
 */
const photoAddress = ({ account }: Couple, id: unknown) =>
  `/_assets/images/uploaded/message_${account.id}_${Number(id)}_l.jpg`
const photoOf = (couple: Couple, id: unknown) =>
  couple.uploads.has(photoAddress(couple, id)) ? photoAddress(couple, id) : undefined

/** Removes duplicate e-mail addresses, ignoring case. */
function mailboxes(recipients: unknown): string[] {
  const addresses = Array.isArray(recipients) ? recipients.map(String) : []
  // A Map keeps the place of the first spelling but the value of the last: “Ann@…”, “ann@…” leaves
  // one entry, “ann@…”.
  return [...new Map(addresses.map((address) => [address.toLowerCase(), address])).values()]
}

/**
 * Reports only the first fault, and undefined if there is none. Duplicates are already gone, so
 * they do not count towards the limit.
 */
function faultsOf(recipients: string[], subject: string, body: string): Record<string, string[]> | undefined {
  if (!recipients.length) return { recipients: ['Nobody to send the e-mail to.'] }
  if (recipients.length > MAX_RECIPIENTS) return { recipients: ['Too many recipients.'] }
  if (!recipients.every((address) => EMAIL_ADDRESS.test(address))) return { recipients: ['Invalid address.'] }
  if (!subject.trim()) return { subject: ['The subject is missing.'] }
  return body.trim() ? undefined : { body: ['The message is missing.'] }
}

export function sentText({ length }: string[]): string {
  const day = new Date().toLocaleDateString('en-US', { dateStyle: 'medium' })
  return `Sent to ${length} ${length === 1 ? 'guest' : 'guests'} on ${day}`
}

export function messageRoutes(app: ServiceApp): void {
  ownRecord(app, 'rsvp_messages', ({ guests }) => ({
    // Each entry contains its `send_key`, so that the app can recognise a missing one. The samples have one, too.
    rsvp_messages: guests.messages.map((one) => ({ ...one, send_key: one.send_key ?? `sample-${one.id}` })),
    max_recipients: MAX_RECIPIENTS,
  }))

  app.post('/users/resources/rsvp_message_send', async (context) => {
    const { couple } = context.var
    const { messages } = couple.guests
    const fields = await fieldsOf(context)
    if (!isVerified(couple)) return context.json({ error: NOT_VERIFIED }, 403)

    const recipients = mailboxes(fields.recipients)
    const [subject, email_content] = [String(fields.subject ?? ''), String(fields.body ?? '')]
    const faults = faultsOf(recipients, subject, email_content)
    if (faults) return refuse(context, faults)
    // One more than the highest id; the 0 makes the first message 1, as Math.max without arguments
    // would give -Infinity.
    const id = Math.max(0, ...messages.map((message) => message.id)) + 1
    const photo = photoOf(couple, fields.image_id)
    messages.unshift({
      id,
      subject,
      email_content,
      sent_text: sentText(recipients),
      send_key: context.var.sendKey,
      recipients,
      photo,
    })
    return context.json({ data: { id } })
  })

  app.post('/users/resources/rsvp_message_upload_image', async (context) => {
    const { couple } = context.var
    const bytes = await bytesOf((await fieldsOf(context)).image)
    // A missing or oversized upload and a failed conversion both end as undefined, so they share
    // one refusal.
    const photo = bytes && (await asPhoto(bytes, { width: PHOTO_WIDTH }).catch(() => undefined))
    if (!photo) return refuse(context, { image: ['This is no picture of up to 5 MB.'] })
    // The time in milliseconds serves as the id and becomes part of the photo's address.
    const image_id = Date.now()
    const address = photoAddress(couple, image_id)
    keepUpload(couple, address, photo)
    return context.json({ data: { image_id, image_urls: { l: originOf(context) + address } } })
  })

  app.post('/users/resources/rsvp_message_preview', async (context) => {
    const { couple } = context.var
    // A draft may still be incomplete, so missing texts become '' instead of the word “undefined”.
    const { subject = '', email_content = '', image_id } = await fieldsOf(context)
    const email = {
      subject: String(subject),
      email_content: String(email_content),
      photo: photoOf(couple, image_id),
    }
    return context.html(drawEmail(couple, originOf(context), email))
  })

  app.get('/users/resources/rsvp_message_view/:id', (context) => {
    const { couple } = context.var
    // The id in the URL is a string, so it needs Number for the strict comparison.
    const message = couple.guests.messages.find(({ id }) => id === Number(context.req.param('id')))
    if (!message) return notFound(context)
    return context.html(drawEmail(couple, originOf(context), message))
  })
}
