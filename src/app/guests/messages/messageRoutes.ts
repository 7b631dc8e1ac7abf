import { onScopeDispose } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useRsvpMessagesStore, type MessageKind } from '../../store/rsvp_messages'

export const MESSAGE_HISTORY = '/guest/message-guests'

export const composerPath = (kind: MessageKind) => `${MESSAGE_HISTORY}/new-${kind}`
export const sentMessagePath = (id: number) => `${MESSAGE_HISTORY}/sent/${id}`

export const useMessageKind = (): MessageKind => (useRoute().meta.type === 'rsvp' ? 'rsvp' : 'email')

/** The store, turned to the kind of e-mail that the screen is for. */
export function useMessageDrafts() {
  const messages = useRsvpMessagesStore()
  messages.kind = useMessageKind()
  return messages
}

/** The way back to the screen that opened this one. It leaves no step behind for the phone's own Back to find. */
export function useWayBack(path = composerPath(useMessageKind())): () => void {
  const router = useRouter()
  let isOnItsWay = false
  // The couple may rather stay.
  onScopeDispose(router.afterEach(() => void (isOnItsWay = false)))
  return () => {
    if (isOnItsWay) return
    isOnItsWay = true
    if (router.options.history.state.back === path) router.back()
    else void router.replace(path)
  }
}
