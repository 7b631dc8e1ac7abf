import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'

/** Closes something small that is open over the page (a menu) by Escape, a tap beside it or leaving it by keyboard. */
export function useDismissable(
  root: Readonly<Ref<HTMLElement | null>>,
  isOpen: () => boolean,
  close: () => void,
): void {
  const page = () => (isOpen() ? document : undefined)

  function onLeave(event: Event) {
    if (event.target instanceof Node && !root.value?.contains(event.target)) close()
  }
  function onKeydown(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    // A dialog around it stays open.
    event.preventDefault()
    root.value?.querySelector<HTMLElement>('[aria-expanded=true]')?.focus()
    close()
  }
  useEventListener(page, ['pointerdown', 'focusin'], onLeave)
  useEventListener(page, 'keydown', onKeydown, { capture: true })
}
