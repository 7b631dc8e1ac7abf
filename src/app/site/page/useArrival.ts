import { useEventListener, useResizeObserver } from '@vueuse/core'
import { watch, type Ref } from 'vue'
import { attempt } from '@/platform/attempt'
import { pageLoad } from '@/shell/pageLoad'
import { isEditor } from '../shared/coupleOnly'
import { destination, focusSection, scrollToModule } from '../shared/scrolling'

/**
 * Where a guest was who reloads the page or comes back to it, from the checkout for example. The browser itself returns
 * there too early, while most sections are still missing. In the editor the router sees to it.
 */
function useFormerTop(): number {
  if (isEditor()) return 0
  const key = `top of ${location.pathname}`
  const keep = () => attempt(() => sessionStorage.setItem(key, String(scrollY)))
  useEventListener('pagehide', keep)
  // A phone may drop a page in the background without further notice.
  useEventListener(document, 'visibilitychange', keep)
  const isReturn = ['back_forward', 'reload'].includes(pageLoad()?.type ?? '')
  return isReturn ? Number(attempt(() => sessionStorage.getItem(key))) : 0
}

/**
 * Scrolls to the section that the address asks for as soon as it is drawn, and again while the sections above it
 * grow. The visitor's first own move ends that.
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
    // A section that has just been fetched stands in for the place that had the focus.
    if (destination.isChosen && document.activeElement === document.body) focusSection(destination.id)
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
    // The router first goes to the top.
    requestAnimationFrame(arrive)
  })
}
