import { useEventListener, useResizeObserver } from '@vueuse/core'
import { watch, type Ref } from 'vue'
import { attempt } from '@/platform/attempt'
import { pageLoad } from '@/shell/pageLoad'
import { isEditor } from '../shared/coupleOnly'
import { destination, focusSection, scrollToModule } from '../shared/scrolling'

/**
 * Restores the scroll position after a reload or when the guest returns, for example from the checkout. The browser
 * does this too early, before the sections have loaded. In the editor, the router does it.
 */
function useFormerTop(): number {
  if (isEditor()) return 0
  const key = `top of ${location.pathname}`
  const keep = () => attempt(() => sessionStorage.setItem(key, String(scrollY)))
  useEventListener('pagehide', keep)
  // Phones can close a page in the background without an event.
  useEventListener(document, 'visibilitychange', keep)
  const isReturn = ['back_forward', 'reload'].includes(pageLoad()?.type ?? '')
  return isReturn ? Number(attempt(() => sessionStorage.getItem(key))) : 0
}

/**
 * Scrolls to the section in the URL as soon as it is rendered, and again while the sections above it load. Stops when
 * the visitor scrolls or presses something.
 */
export function useArrival(
  sections: Readonly<Ref<HTMLElement | null>>,
  target: () => string | undefined,
): void {
  Object.assign(destination, { id: target(), isChosen: false })
  let formerTop = useFormerTop()

  function arrive(): void {
    if (formerTop && !destination.id) scrollTo({ top: formerTop, behavior: 'instant' })
    if (!destination.id) return
    scrollToModule(destination.id)
    // A section that has just loaded replaces the placeholder that had the focus.
    if (destination.isChosen && document.activeElement?.contains(sections.value)) focusSection(destination.id)
  }

  function release(): void {
    destination.id = undefined
    formerTop = 0
  }

  useResizeObserver(sections, arrive)
  useEventListener(['pointerdown', 'wheel', 'keydown'], release, {
    capture: true,
    passive: true,
  })
  watch(target, (id) => {
    Object.assign(destination, { id, isChosen: false })
    // The router scrolls to the top first.
    requestAnimationFrame(arrive)
  })
}
