import { useEventListener } from '@vueuse/core'
import { computed, reactive, readonly, ref } from 'vue'

const width = ref(window.innerWidth)

/** Updated as long as the calling component exists. */
export function followWindowWidth(): () => void {
  const measure = () => void (width.value = window.innerWidth)
  measure()
  return useEventListener(window, 'resize', measure)
}

/** The size of the window, for all screens. */
export const app = readonly(
  reactive({
    width,
    isMobile: computed(() => width.value <= 991),
    isTablet: computed(() => width.value <= 1199),
  }),
)
