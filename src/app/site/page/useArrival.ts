import { useEventListener, useResizeObserver } from '@vueuse/core'
import { watch, type Ref } from 'vue'
import { destination, focusSection, scrollToModule } from '../shared/scrolling'

/**
 * Scrolls to the section that the address asks for as soon as it is drawn, and again while the sections above it
 * grow. The visitor's first own move ends that.
 */
export function useArrival(
  sections: Readonly<Ref<HTMLElement | null>>,
  target: () => string | undefined,
): void {
  Object.assign(destination, { id: target(), isChosen: false })

  function arrive(): void {
    if (!destination.id) return
    scrollToModule(destination.id)
    // A section that has just been fetched stands in for the place that had the focus.
    if (destination.isChosen && document.activeElement === document.body) focusSection(destination.id)
  }

  useResizeObserver(sections, arrive)
  useEventListener(['pointerdown', 'wheel', 'keydown'], () => (destination.id = undefined), {
    capture: true,
    passive: true,
  })
  watch(target, (id) => {
    Object.assign(destination, { id, isChosen: false })
    // The router first goes to the top.
    requestAnimationFrame(arrive)
  })
}
