import { useEventListener, useResizeObserver } from '@vueuse/core'
import { watch, type Ref } from 'vue'
import { destination, scrollToModule } from '../shared/scrolling'

/**
 * Scrolls to the section that the address asks for as soon as it is drawn, and again while the sections above it
 * grow. The visitor's first own move ends that.
 */
export function useArrival(
  sections: Readonly<Ref<HTMLElement | null>>,
  target: () => string | undefined,
): void {
  destination.id = target()
  const arrive = () => void (destination.id && scrollToModule(destination.id))

  useResizeObserver(sections, arrive)
  useEventListener(['pointerdown', 'wheel', 'keydown'], () => (destination.id = undefined), {
    capture: true,
    passive: true,
  })
  watch(target, (id) => {
    destination.id = id
    // The router first goes to the top.
    requestAnimationFrame(arrive)
  })
}
