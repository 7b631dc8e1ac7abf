import { onMounted, onScopeDispose } from 'vue'
import { isAndroid } from '@/platform/device'
import { WV } from '@/shell/session/wv'

/** Android leaves the focused field under its keyboard; this keeps it in the middle of what is left. */
export function useFocusScroll() {
  let focused: HTMLElement | undefined
  const isNeeded = () => WV.isApp && isAndroid()
  const showFocused = () => focused?.scrollIntoView({ block: 'center', behavior: 'instant' })

  onMounted(() => {
    if (isNeeded()) window.addEventListener('resize', showFocused)
  })
  onScopeDispose(() => window.removeEventListener('resize', showFocused))

  function inputFocused({ target }: FocusEvent): void {
    if (!(target instanceof HTMLElement)) return
    focused = target
    if (isNeeded()) showFocused()
  }
  return { inputFocused }
}
