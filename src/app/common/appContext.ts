import { useEventListener } from '@vueuse/core'
import { computed, reactive, readonly, ref } from 'vue'

const width = ref(window.innerWidth)

/** Follows the window's width for as long as the calling component is there. */
export function followWindowWidth(): () => void {
  const measure = () => void (width.value = window.innerWidth)
  measure()
  return useEventListener(window, 'resize', measure)
}

/** What every screen may ask about the window. */
export const app = readonly(
  reactive({
    width,
    isMobile: computed(() => width.value <= 991),
    isTablet: computed(() => width.value <= 1199),
  }),
)
