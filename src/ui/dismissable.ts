import { watch, type Ref } from 'vue'

/** Closes something small that is open over the page (a menu) by Escape, a tap beside it or leaving it by keyboard. */
export function useDismissable(
  root: Readonly<Ref<HTMLElement | null>>,
  isOpen: () => boolean,
  close: () => void,
): void {
  function onLeave(event: Event) {
    if (event.target instanceof Node && !root.value?.contains(event.target)) close()
  }
  function onKeydown(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    const opener = root.value?.querySelector<HTMLElement>('[aria-expanded=true]')
    close()
    opener?.focus()
  }
  watch(isOpen, (open, _was, onCleanup) => {
    if (!open) return
    document.addEventListener('pointerdown', onLeave)
    document.addEventListener('focusin', onLeave)
    document.addEventListener('keydown', onKeydown)
    onCleanup(() => {
      document.removeEventListener('pointerdown', onLeave)
      document.removeEventListener('focusin', onLeave)
      document.removeEventListener('keydown', onKeydown)
    })
  })
}
