import { defineStore } from 'pinia'
import { computed, reactive, shallowReactive, toRefs, watchEffect } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { onceMade } from '@/shell/changes/onceMade'
import { openAttempts } from '@/shell/changes/openAttempts'
import { findSent, newestId, newSendKey, returnsKeys, type SentMark } from '@/shell/changes/sendKey'
import { ConflictError, RefusedError, replyOf } from '@/shell/failures'
import { markUnsaved } from '@/shell/forms/unsavedWork'
import { readAs, isNumber, isNumberOrNull, isText, listOf, oneOf, orElse, shape } from '@/shell/guards/shape'
import { isMessage, type RsvpMessage } from '@/shell/records/guests'
import { ask, sendChange, sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { loadIfThere } from './shared/loadIfThere'

const PAGE_SIZE = 10

/** The default until the server's limit has loaded. */
const USUAL_MAX_RECIPIENTS = 200

/** An invitation to the website, or a reminder to answer the RSVP form. */
export type MessageKind = 'email' | 'rsvp'

/** A draft, kept while another screen is open. */
export interface GuestMessageDraft {
  subject: string
  body: string
  can_send: boolean
  recipients: string[]
}

export interface GuestMessageImage {
  /** 0 means no photo. */
  image_id: number
  image_urls: Record<string, string>
}

const nothingWaits = () => ({
  draft: null as GuestMessageDraft | null,
  photo: null as GuestMessageImage | null,
})

const UNSENT = 'Your e-mail has not been sent and will be lost.\n\nProceed anyway?'
const unsentDraft = {}

const isHistory = shape<{ rsvp_messages: RsvpMessage[]; max_recipients: number | null }>({
  rsvp_messages: orElse(listOf(isMessage), []),
  max_recipients: isNumberOrNull,
})

const isImage = shape<GuestMessageImage>({ image_id: isNumber, image_urls: shape({ l: isText }) })
const isEmail = (reply: unknown): reply is string => isText(reply) && reply.trim() !== ''
const asksForVerification = shape<{ error: object }>({ error: shape({ code: oneOf(2, '2') }) })

/** The server may store other white space. */
const hasSameWords = (one: string, other: string) =>
  one.replace(/\s+/g, ' ').trim() === other.replace(/\s+/g, ' ').trim()

type MessageText = Pick<GuestMessageDraft, 'subject' | 'body'>

const hasText = (
  sent: RsvpMessage,
  { subject = sent.subject, body = sent.email_content }: Partial<MessageText>,
) => hasSameWords(sent.subject, subject) && hasSameWords(sent.email_content, body)

/** Whether the account needs an identity check before it can send e-mails to guests. */
export const needsVerification = (error: unknown) => asksForVerification(replyOf(error))

/** The e-mails sent to guests, and the current draft. */
export const useRsvpMessagesStore = defineStore('rsvp_messages', () => {
  const state = shallowReactive({
    /** Newest first. */
    rsvp_messages: [] as RsvpMessage[],
    maxRecipients: USUAL_MAX_RECIPIENTS,
    lastViewedPage: 0,
    /** The kind of e-mail that the screens work on. */
    kind: 'email' as MessageKind,
    /** Recipients that another screen has selected for the composer. */
    contactsToMessage: [] as string[],
  })
  const resource = useResource('rsvp_messages', state, {
    store({ data }) {
      const reply = readAs(data, isHistory, 'a list of sent e-mails')
      state.rsvp_messages = reply.rsvp_messages
      state.maxRecipients = reply.max_recipients ?? USUAL_MAX_RECIPIENTS
    },
  })

  const waiting = reactive({ email: nothingWaits(), rsvp: nothingWaits() })
  const previewData = computed({
    get: () => waiting[state.kind].draft,
    set: (draft) => (waiting[state.kind].draft = draft),
  })
  const uploadedImage = computed({
    get: () => waiting[state.kind].photo,
    set: (photo) => (waiting[state.kind].photo = photo),
  })
  watchEffect(
    () => {
      const isWaiting = waiting.email.draft || waiting.rsvp.draft
      markUnsaved(unsentDraft, isWaiting ? { question: UNSENT, waitsInPage: true } : undefined)
    },
    { flush: 'sync' },
  )

  const isCurrent = () => resource._ts.value > 0 && !resource.isOutdated.value
  const attempts = openAttempts<SentMark>(() => ({
    send_key: newSendKey(),
    after: isCurrent() ? newestId(state.rsvp_messages) : undefined,
  }))
  /** The ids of the e-mails that this page has sent. Others can have the same text, but other recipients. */
  const delivered = new Set<RsvpMessage['id']>()

  function messagesInPage(page: number) {
    const first = page * PAGE_SIZE
    const messages = state.rsvp_messages.slice(first, first + PAGE_SIZE)
    return { messages, start: messages.length && first + 1, end: first + messages.length }
  }

  /** Sets the recipients for a new e-mail, and deletes an old draft. */
  function startMessageTo(addresses: string[]): void {
    waiting.email = nothingWaits()
    state.contactsToMessage = addresses
  }

  /**
   * Returns the draft, the recipients and the photo for the composer, and removes them here. A photo without a draft
   * is left over from an abandoned e-mail.
   */
  function takeDraft() {
    const { value: draft } = previewData
    const { contactsToMessage: addresses } = state
    previewData.value = null
    state.contactsToMessage = []
    if (!draft) uploadedImage.value = null
    return { draft, addresses, photo: uploadedImage.value }
  }

  /** Stores an unsent e-mail as a draft, unless another one was started meanwhile. */
  function leaveDraft(kind: MessageKind, draft: GuestMessageDraft, photo: GuestMessageImage | null): void {
    if (!waiting[kind].draft) waiting[kind] = { draft, photo }
  }

  /**
   * The partner may have just sent the same e-mail, such as the reminder. This throws only once, so that another attempt
   * sends this one, too.
   */
  async function refuseTwin({ subject }: GuestMessageDraft): Promise<void> {
    const known = isCurrent() ? state.rsvp_messages : undefined
    if (!(await arrivesSoon(resource.loadAnew())) || !known) return
    const twin = state.rsvp_messages.find(
      (sent) => sent.subject === subject && !known.some(({ id }) => id === sent.id),
    )
    if (!twin) return
    throw new ConflictError(
      `An e-mail with this subject went out in the meantime: “${twin.sent_text}”. Press Send again to send yours, too.`,
    )
  }

  /** Throws only if the e-mail may not have been sent, not if the history cannot be reloaded. */
  async function sendGuestMessage(message: GuestMessageDraft & { image_id: number }): Promise<true> {
    const content = [message.subject, message.body, message.image_id, message.recipients]
    const isRepeated = attempts.has(content)
    if (!isRepeated) await refuseTwin(message)
    const isSame = (sent: RsvpMessage) => !delivered.has(sent.id) && hasText(sent, message)
    await attempts.run(content, (attempt) => {
      const isDelivered = sendChange(
        '/users/resources/rsvp_message_send',
        { ...message, send_key: attempt.send_key },
        {
          ifLost: {
            reload: resource.load,
            isMade(failure) {
              const isListed = findSent(state.rsvp_messages, attempt, isSame) && true
              // Without a response, the request may still be on its way to the server.
              return isListed || failure instanceof RefusedError ? isListed : undefined
            },
            async wasMade() {
              // With the same key, the server does not send it twice.
              if (!isRepeated || returnsKeys(state.rsvp_messages)) return false
              const hasHistory = await loadIfThere(resource.loadAnew)
              return hasHistory && Boolean(findSent(state.rsvp_messages, attempt, isSame))
            },
          },
        },
      )
      return onceMade(isDelivered, async () => {
        await resource.refresh()
        const sent = findSent(state.rsvp_messages, attempt, isSame)
        if (sent) delivered.add(sent.id)
        state.lastViewedPage = 0
        // The next e-mail may have another photo by now.
        if (uploadedImage.value?.image_id === message.image_id) uploadedImage.value = null
      })
    })
    return true
  }

  /** The photo is returned instead of stored, because its e-mail may be gone when the upload ends. */
  function uploadImage(image: File): Promise<GuestMessageImage> {
    const body = new FormData()
    body.set('image', image)
    return sendForData('/users/resources/rsvp_message_upload_image', body, {
      expect: isImage,
      outdatesNothing: true,
      ifLost: NO_TRACE,
    })
  }

  /** The draft with its photo as an HTML document. */
  function previewEmail({ subject, body }: GuestMessageDraft): Promise<string> {
    const email = { image_id: uploadedImage.value?.image_id, subject, email_content: body }
    return ask('/users/resources/rsvp_message_preview', { method: 'post', body: email, expect: isEmail })
  }

  return {
    ...toRefs(state),
    ...resource,
    previewData,
    uploadedImage,
    /** Whether another attempt surely sends nothing twice. */
    isSafeToRepeat: computed(() => returnsKeys(state.rsvp_messages)),
    hasMessages: computed(() => state.rsvp_messages.length > 0),
    numberOfSentMessages: computed(() => state.rsvp_messages.length),
    numberOfPages: computed(() => Math.ceil(state.rsvp_messages.length / PAGE_SIZE)),
    messagesInPage,
    startMessageTo,
    takeDraft,
    leaveDraft,
    sendGuestMessage,
    hasSent: (text: Partial<MessageText>) => state.rsvp_messages.some((sent) => hasText(sent, text)),
    uploadImage,
    previewEmail,
    sentEmail: (id: number) => ask(`/users/resources/rsvp_message_view/${id}`, { expect: isEmail }),
  }
})
