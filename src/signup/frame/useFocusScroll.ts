import { useEventListener } from '@vueuse/core'
import { isAndroid } from '@/platform/device'
import { WV } from '@/shell/session/wv'

/** Shared by all components of a step, because only one field can have the focus. */
let focused: HTMLElement | undefined

/** On Android the keyboard can cover the focused field. This scrolls it into the visible part. */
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
