import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'

/** Closes a menu or tooltip on Escape, on a press outside, and when the focus leaves it. */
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
    // Escape must not also close a dialog around it.
    event.preventDefault()
    root.value?.querySelector<HTMLElement>('[aria-expanded=true]')?.focus()
    close()
  }
  useEventListener(page, ['pointerdown', 'focusin'], onLeave)
  useEventListener(page, 'keydown', onKeydown, { capture: true })
}
