import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'

/**
 * Leaves a screen that is done with: back where `path` was open just before, else to `path` in the place of this
 * screen. The phone's own Back then never leads into it again.
 */
export function useWayBack(): (path: string) => Promise<void> {
  const router = useRouter()
  let arrived: (() => void) | undefined
  // The couple may rather stay; then another press asks again.
  onScopeDispose(
    router.afterEach(() => {
      arrived?.()
      arrived = undefined
    }),
  )
  return (path) =>
    new Promise((resolve) => {
      if (arrived) return resolve()
      arrived = resolve
      if (router.options.history.state.back === path) router.back()
      else void router.replace(path)
    })
}
