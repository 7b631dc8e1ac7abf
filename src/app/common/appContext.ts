import { computed, reactive, readonly, ref } from 'vue'

const width = ref(window.innerWidth)

/** Follows the window's width until the returned function is called. */
export function followWindowWidth(): () => void {
  const measure = () => void (width.value = window.innerWidth)
  measure()
  window.addEventListener('resize', measure)
  return () => window.removeEventListener('resize', measure)
}

/** What every screen may ask about the window. */
export const app = readonly(
  reactive({
    width,
    isMobile: computed(() => width.value <= 991),
    isTablet: computed(() => width.value <= 1199),
  }),
)
