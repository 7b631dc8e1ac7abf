import { useEventListener } from '@vueuse/core'
import { ref } from 'vue'

/** The height of the page that the keyboard covers, in pixels. It is 0 if the browser shrinks the page instead. */
export function useKeyboardInset() {
  const inset = ref(0)
  const view = window.visualViewport
  const measure = () => {
    if (view) inset.value = Math.max(0, Math.round(window.innerHeight - view.height - view.offsetTop))
  }
  useEventListener(view, ['resize', 'scroll'], measure)
  return inset
}
