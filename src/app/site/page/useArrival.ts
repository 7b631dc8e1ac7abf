import { useEventListener, useResizeObserver } from '@vueuse/core'
import { watch, type Ref } from 'vue'
import { scrollToModule } from './scrolling'

/**
 * Scrolls to the section that the address asks for as soon as it is drawn, and again while the sections above it
 * grow. The visitor's first own move ends that.
 */
export function useArrival(
  sections: Readonly<Ref<HTMLElement | null>>,
  target: () => string | undefined,
): void {
  let wanted = target()
  const arrive = () => void (wanted && scrollToModule(wanted))

  useResizeObserver(sections, arrive)
  useEventListener(['pointerdown', 'wheel', 'keydown'], () => (wanted = undefined), {
    capture: true,
    passive: true,
  })
  watch(target, (id) => {
    wanted = id
    // The router first goes to the top.
    requestAnimationFrame(arrive)
  })
}
