import { useEventListener } from '@vueuse/core'
import { ref } from 'vue'

/** How much of the page's lower edge the phone's keyboard covers; 0 where the page shrinks instead. */
export function useKeyboardInset() {
  const inset = ref(0)
  const view = window.visualViewport
  const measure = () => {
    if (view) inset.value = Math.max(0, Math.round(window.innerHeight - view.height - view.offsetTop))
  }
  useEventListener(view, ['resize', 'scroll'], measure)
  return inset
}
