import { useDocumentVisibility, useEventListener } from '@vueuse/core'
import { watch } from 'vue'
import { attempt } from '@/platform/attempt'
import { keyOfCouple } from '../session/pageCouple'
import { pageSession } from '../session/session'
import { UNSENT } from '../session/signOut'

/**
 * Phones end apps that wait in the background. In the app, this stores what `unsent` returns while the app is hidden, and
 * passes what an ended app has left to `restore`. Use it for texts only: with recipients, an e-mail that was sent
 * meanwhile could go out again.
 */
export function keepWhileHidden<Unsent extends object>(
  name: string,
  unsent: () => Unsent | false,
  restore: (left: Unsent) => void,
): void {
  if (!pageSession.isApp) return
  const key = keyOfCouple(UNSENT + name)
  const left = localStorage.getItem(key)
  if (left) restore(JSON.parse(left) as Unsent)
  const visibility = useDocumentVisibility()
  const stop = watch(
    () => visibility.value === 'hidden' && unsent(),
    (now) =>
      attempt(() => (now ? localStorage.setItem(key, JSON.stringify(now)) : localStorage.removeItem(key))),
    { flush: 'sync', immediate: true },
  )
  // Leaving the page hides it, too. The couple has then agreed to lose the text, or has signed out.
  useEventListener(window, 'pagehide', stop)
}
