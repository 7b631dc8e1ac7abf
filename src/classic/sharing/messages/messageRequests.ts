import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { onceMade } from '@/shell/changes/onceMade'
import { additionsTo } from '@/shell/changes/traces'
import { ConflictError, RefusedError } from '@/shell/failures'
import { isSame } from '@/shell/forms/values'
import { ifUsable, isAnything, isRecord, isText, readAs, shape, type Checked } from '@/shell/guards/shape'
import { isGifts } from '@/shell/records/classicGifts'
import { areSentMessages, type SentMessage } from '@/shell/records/classicSharing'
import { App } from '../../shell/app'
import { loadGifts } from '../../shell/gifts/giftLoads'
import { giftById } from '../../shell/gifts/gifts'
import { sendForm } from '../../shell/requests/changes'
import { classicApiClient, formClient } from '../../shell/requests/clients'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { drafts, type MessageDraft } from '../../shell/sharing/drafts'
import { isOnItsWay, sendOnce, wasTried } from '../../shell/sharing/messageKey'
import { reloadUserData } from '../../shell/start/appData'
import { getString } from '../../shell/texts'

export type Message = Pick<
  MessageDraft,
  'emailSubject' | 'emailMessage' | 'imageId' | 'emailRecipientList' | 'additionalSubmitData'
>

const isSendResult = shape({
  status: isText,
  /** The new list of sent messages. */
  result: ifUsable(areSentMessages),
  /** The new gifts, or "reload" if they have to be loaded. */
  giftresult: isAnything,
})

const additions = additionsTo(reloadUserData, () => App.userData.sentMessages ?? undefined)

/** Updates the record after an e-mail was sent. */
async function processMessage(
  { result, giftresult }: Checked<typeof isSendResult>,
  storeGifts: ReturnType<typeof numberRequest<'gifts'>>,
): Promise<void> {
  if (!result) return reloadUserData().catch(console.error)
  App.userData.sentMessages = result
  const gifts = readAs(giftresult, ifUsable(isGifts), 'the gifts')
  const hasGifts = gifts ? storeGifts(gifts) : giftresult !== 'reload'
  if (!hasGifts) await reloadGifts()
}

/** Everything that the recipients see. */
const contentOf = (message: Message) => ({
  subject: message.emailSubject,
  text: message.emailMessage,
  imageId: message.imageId,
  recipients: message.emailRecipientList,
  ...message.additionalSubmitData,
})

/**
 * The server trims the subject. Many e-mails have the default one, so the recipients are compared, too, if the server
 * sends them.
 */
const isSentAs =
  ({ emailSubject = '', emailRecipientList }: Message) =>
  ({ subj, recipients }: SentMessage) => {
    const addresses = recipients.map(({ email }) => email.toLowerCase())
    return (
      subj.trim() === emailSubject.trim() &&
      (!addresses.length ||
        emailRecipientList.every((email) => addresses.includes(email.trim().toLowerCase())))
    )
  }

export const isBeingSent = (message: Message) => isOnItsWay(contentOf(message))
export const mayBeSent = (message: Message) => wasTried(contentOf(message))

/** The e-mail was sent, so an error while reloading the gifts is ignored. */
async function reloadGifts(): Promise<void> {
  try {
    await loadGifts()
  } catch (error) {
    console.error(error)
  }
}

/** The partner may have thanked the same guest meanwhile. The next attempt sends this e-mail, too. */
async function warnOfNewerNote({ strGiftIds = '', giftMessageType }: Message['additionalSubmitData'] = {}) {
  const notes = () => giftById(strGiftIds)?.notes.filter(({ type }) => type === giftMessageType) ?? []
  const { length } = notes()
  await arrivesSoon(reloadGifts())
  if (notes().length > length) throw new ConflictError(getString('js_note_sent_meanwhile'))
}

/** Sends an e-mail in the couple's name. Repeated attempts do not send it twice. */
export function sendMessage(message: Message): Promise<void> {
  const { emailSubject = '', emailMessage = '', imageId = 0, emailRecipientList } = message
  const { username } = App.userData
  const content = contentOf(message)
  const fields = {
    bridge_send_email_themessage: emailMessage,
    emailSubject,
    email: username,
    imageId,
    emailRecipientList: emailRecipientList.join(','),
    fromEmail: username,
    ...message.additionalSubmitData,
  }
  return sendOnce(content, async (outgoing) => {
    const { send_key, sentAt, wasTried } = outgoing
    if (message.additionalSubmitData && !wasTried) await warnOfNewerNote(message.additionalSubmitData)
    outgoing.wasTried = true
    const body = { prevent_reemail_timestamp: Math.floor(sentAt / 1000), send_key, ...fields }
    const storeGifts = numberRequest('gifts')
    const isSent = sendForm('/users/emails/send-to-giver', body, {
      read(reply) {
        const { data } = readAs(reply, isRecord, 'a reply about an e-mail')
        const outcome = readAs(data, isSendResult, 'the outcome')
        if (outcome.status !== 'success') throw new RefusedError(undefined)
        return outcome
      },
      ifLost: additions(send_key, (added) => added.some(isSentAs(message))),
    })
    const sent = await onceMade(isSent, () => {
      // Another e-mail may have been started meanwhile.
      if (drafts.message && isSame(contentOf(drafts.message), content)) drafts.message = null
    })
    if (sent) await processMessage(sent, storeGifts)
  })
}

export const isVerified = () => Boolean(App.userData.personal_user_confirmed)

/** Checks whether the couple has verified its e-mail address. */
export async function checkVerified(): Promise<void> {
  try {
    const { data } = await classicApiClient.get<unknown>('/users/user-email/check-email-confirmed')
    if (isRecord(data)) App.userData.personal_user_confirmed = Number(data.message === 'success')
  } catch (error) {
    console.error(error)
  }
}

export async function resendVerification(): Promise<void> {
  const { data } = await formClient.post<unknown>('/SendInfo/emailverify?j=1&check-valid=1')
  if (data === 'email already confirmed') App.userData.personal_user_confirmed = 1
}
