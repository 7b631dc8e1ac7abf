import { useEventListener } from '@vueuse/core'
import { onScopeDispose } from 'vue'

const holdsDialog = (state: unknown) => (state as { isDialog?: boolean } | null)?.isDialog === true

/**
 * Lets Back close a dialog instead of leaving the page: the open dialog has a history entry of its own. Only for
 * dialogs that do not navigate, because closing them goes back in the history.
 */
export function useClosedByBack(close: () => void): void {
  // After a reload, the history entry of the earlier dialog still exists.
  if (!holdsDialog(history.state)) {
    history.pushState({ ...(history.state as object | null), isDialog: true }, '')
  }
  useEventListener(window, 'popstate', close)
  onScopeDispose(() => {
    if (holdsDialog(history.state)) history.back()
  })
}
