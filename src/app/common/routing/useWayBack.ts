import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'

/**
 * Leaves a screen that is done with: back where `path` was open just before, else to `path` in the place of this
 * screen. The phone's own Back then never leads into it again.
 */
export function useWayBack(): (path: string) => Promise<void> {
  const router = useRouter()
  let arrived: (() => void) | undefined
  const end = () => {
    arrived?.()
    arrived = undefined
  }
  // The couple may rather stay, or the screen's script may not load; then another press tries again.
  onScopeDispose(router.afterEach(end))
  onScopeDispose(router.onError(end))
  return (path) =>
    new Promise((resolve) => {
      if (arrived) return resolve()
      arrived = resolve
      if (router.options.history.state.back === path) router.back()
      // The router reports a failure itself.
      else router.replace(path).catch(() => undefined)
    })
}
