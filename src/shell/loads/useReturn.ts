import { useEventListener } from '@vueuse/core'

const SOME_MINUTES = 2 * 60_000

/**
 * Phones keep the app in the background for days. `refresh` is called when the couple takes it up again after some
 * minutes, to load in the background what guests may have changed meanwhile.
 */
export function useReturn(refresh: () => void): void {
  let lastSeen = Date.now()
  useEventListener(document, 'visibilitychange', () => {
    const wasAway = Date.now() - lastSeen >= SOME_MINUTES
    lastSeen = Date.now()
    if (!document.hidden && wasAway) refresh()
  })
}
