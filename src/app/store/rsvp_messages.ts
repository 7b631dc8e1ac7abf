import { defineStore } from 'pinia'
import { computed, ref, shallowRef } from 'vue'
import type { RsvpMessage } from '@/shell/records/guests'
import { sendChange } from '../requests/changes'
import { useListResource } from '../requests/useListResource'

const PAGE_SIZE = 10
const MOST_RECIPIENTS = 50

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

/** The e-mails sent to guests, and the one being written. */
export const useRsvpMessagesStore = defineStore('rsvp_messages', () => {
  const history = useListResource('rsvp_messages', [] as RsvpMessage[])
  const sent = history.rsvp_messages
  const lastViewedPage = ref(0)
  const previewData = shallowRef<GuestMessageDraft | null>(null)
  const uploadedImage = shallowRef<GuestMessageImage | null>(null)
  const contactsToMessage = shallowRef<string[]>([])

  function messagesInPage(page: number) {
    const first = page * PAGE_SIZE
    const messages = sent.value.slice(first, first + PAGE_SIZE)
    return { messages, start: messages.length && first + 1, end: first + messages.length }
  }

  async function sendGuestMessage(message: GuestMessageDraft & { image_id: number }): Promise<true> {
    await sendChange('/users/resources/rsvp_message_send', message)
    // The next e-mail starts without a photo, and so must its preview.
    uploadedImage.value = null
    return true
  }

  return {
    ...history,
    lastViewedPage,
    previewData,
    uploadedImage,
    /** Addresses that another screen hands to the composer. */
    contactsToMessage,
    hasMessages: computed(() => sent.value.length > 0),
    numberOfSentMessages: computed(() => sent.value.length),
    numberOfPages: computed(() => Math.ceil(sent.value.length / PAGE_SIZE)),
    messagesInPage: computed(() => messagesInPage),
    maxRecipients: computed(() => MOST_RECIPIENTS),
    sendGuestMessage,
    setlastViewedPage: (page: number) => void (lastViewedPage.value = page),
    setPreviewData: (draft: GuestMessageDraft | null) => void (previewData.value = draft),
    setUploadedImage: (image: GuestMessageImage | null) => void (uploadedImage.value = image),
    setContactsToMessage: (addresses: string[]) => void (contactsToMessage.value = addresses),
  }
})
