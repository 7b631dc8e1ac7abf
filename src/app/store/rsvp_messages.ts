import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { expectShape, isNumber, isText, listOf, nullable, shape } from '@/shell/guards/shape'
import type { RsvpMessage } from '@/shell/records/guests'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'

const PAGE_SIZE = 10

/** Holds until the history has told the service's own limit. */
const USUAL_MAX_RECIPIENTS = 200

/** An e-mail being written, while the couple visits another screen. */
export interface GuestMessageDraft {
  subject: string
  body: string
  can_send: boolean
  recipients: string[]
}

export interface GuestMessageImage {
  /** 0 stands for no photo. */
  image_id: number
  image_urls: Record<string, string>
}

const isHistory = shape<{ rsvp_messages: RsvpMessage[]; max_recipients: number | null }>({
  rsvp_messages: listOf(
    shape<RsvpMessage>({ id: isNumber, subject: isText, sent_text: isText, email_content: isText }),
  ),
  max_recipients: nullable(isNumber),
})

/** The e-mails sent to guests, and the one being written. */
export const useRsvpMessagesStore = defineStore('rsvp_messages', () => {
  const state = shallowReactive({
    /** The newest first. */
    rsvp_messages: [] as RsvpMessage[],
    maxRecipients: USUAL_MAX_RECIPIENTS,
    lastViewedPage: 0,
    previewData: null as GuestMessageDraft | null,
    uploadedImage: null as GuestMessageImage | null,
    /** Addresses that another screen hands to the composer. */
    contactsToMessage: [] as string[],
  })
  const resource = useResource('rsvp_messages', state, {
    store({ data }) {
      const reply = expectShape(data, isHistory, 'a list of sent e-mails')
      state.rsvp_messages = reply.rsvp_messages
      state.maxRecipients = reply.max_recipients ?? USUAL_MAX_RECIPIENTS
    },
  })

  function messagesInPage(page: number) {
    const first = page * PAGE_SIZE
    const messages = state.rsvp_messages.slice(first, first + PAGE_SIZE)
    return { messages, start: messages.length && first + 1, end: first + messages.length }
  }

  /** The composer is to open afresh with these addresses; an e-mail that was abandoned goes. */
  function startMessageTo(addresses: string[]): void {
    state.previewData = null
    state.uploadedImage = null
    state.contactsToMessage = addresses
  }

  /** Fails only when the e-mail may not have gone out, never over the history. */
  async function sendGuestMessage(message: GuestMessageDraft & { image_id: number }): Promise<true> {
    await sendChange('/users/resources/rsvp_message_send', message)
    // By now the next e-mail may have a photo of its own.
    if (state.uploadedImage?.image_id === message.image_id) state.uploadedImage = null
    await resource.refresh()
    return true
  }

  return {
    ...toRefs(state),
    ...resource,
    hasMessages: computed(() => state.rsvp_messages.length > 0),
    numberOfSentMessages: computed(() => state.rsvp_messages.length),
    numberOfPages: computed(() => Math.ceil(state.rsvp_messages.length / PAGE_SIZE)),
    messagesInPage,
    startMessageTo,
    sendGuestMessage,
  }
})
