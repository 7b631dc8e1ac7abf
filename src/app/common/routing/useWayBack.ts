import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'

/**
 * Leaves a finished screen. If `path` was open before, this goes back in the history; otherwise `path` replaces this
 * screen. Either way, Back does not open the finished screen again.
 */
export function useWayBack(): (path: string) => Promise<void> {
  const router = useRouter()
  let arrived: (() => void) | undefined
  const end = () => {
    arrived?.()
    arrived = undefined
  }
  // The navigation can fail, or the couple can cancel it. Another press then tries again.
  onScopeDispose(router.afterEach(end))
  onScopeDispose(router.onError(end))
  return (path) =>
    new Promise((resolve) => {
      if (arrived) return resolve()
      arrived = resolve
      if (router.options.history.state.back === path) router.back()
      // The router reports errors itself.
      else router.replace(path).catch(() => undefined)
    })
}
