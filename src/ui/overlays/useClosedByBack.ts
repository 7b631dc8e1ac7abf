import { useEventListener } from '@vueuse/core'
import { onScopeDispose } from 'vue'

const holdsDialog = (state: unknown) => (state as { isDialog?: boolean } | null)?.isDialog === true

/**
 * Back closes a dialog instead of leaving the page: as long as the dialog is there, the page has one more history
 * entry. Only for dialogs that lead nowhere, since closing them goes back in the history.
 */
export function useClosedByBack(close: () => void): void {
  // After a reload the entry of the former dialog is still there.
  if (!holdsDialog(history.state)) {
    history.pushState({ ...(history.state as object | null), isDialog: true }, '')
  }
  useEventListener(window, 'popstate', close)
  onScopeDispose(() => {
    if (holdsDialog(history.state)) history.back()
  })
}
