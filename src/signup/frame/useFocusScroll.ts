import { useEventListener } from '@vueuse/core'
import { isAndroid } from '@/platform/device'
import { WV } from '@/shell/session/wv'

/** The step's fields stand in several components, and only the newest one of them is typed in. */
let focused: HTMLElement | undefined

/** Android leaves the focused field under its keyboard; this keeps it in the middle of what is left. */
export function useFocusScroll() {
  const isNeeded = () => WV.isApp && isAndroid()
  const showFocused = () => focused?.scrollIntoView({ block: 'center', behavior: 'instant' })

  useEventListener('resize', () => isNeeded() && showFocused())

  function inputFocused({ target }: FocusEvent): void {
    if (!(target instanceof HTMLElement)) return
    focused = target
    if (isNeeded()) showFocused()
  }
  return { inputFocused }
}
