import { useRoute, useRouter } from 'vue-router'

export const MESSAGE_HISTORY = '/guest/message-guests'

export type MessageKind = 'email' | 'rsvp'

export const composerPath = (kind: MessageKind) => `${MESSAGE_HISTORY}/new-${kind}`
export const sentMessagePath = (id: number) => `${MESSAGE_HISTORY}/sent/${id}`

export const useMessageKind = (): MessageKind => (useRoute().meta.type === 'rsvp' ? 'rsvp' : 'email')

/** The way back to the screen that opened this one. It leaves no step behind for the phone's own Back to find. */
export function useWayBack(path = composerPath(useMessageKind())): () => void {
  const router = useRouter()
  let isOnItsWay = false
  return () => {
    if (isOnItsWay) return
    isOnItsWay = true
    if (router.options.history.state.back === path) router.back()
    else void router.replace(path)
  }
}
