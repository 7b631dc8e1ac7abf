import { useRoute } from 'vue-router'
import { useRsvpMessagesStore, type MessageKind } from '../../store/rsvp_messages'

export const MESSAGE_HISTORY = '/guest/message-guests'

export const composerPath = (kind: MessageKind) => `${MESSAGE_HISTORY}/new-${kind}`
export const sentMessagePath = (id: number) => `${MESSAGE_HISTORY}/sent/${id}`

export const useMessageKind = (): MessageKind => (useRoute().meta.type === 'rsvp' ? 'rsvp' : 'email')

/** The store of drafts, set to the screen's kind of e-mail. */
export function useMessageDrafts() {
  const messages = useRsvpMessagesStore()
  messages.kind = useMessageKind()
  return messages
}
