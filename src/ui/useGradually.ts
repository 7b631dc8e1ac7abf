import { useRafFn } from '@vueuse/core'
import { ref, type Ref } from 'vue'

const FIRST = 6

/**
 * The number of rows of a long list to render: half as many again in each frame, so that the page stays responsive.
 * Equal steps would cost far more, because each one also compares all earlier rows.
 */
export function useGradually(length: () => number): Readonly<Ref<number>> {
  const count = ref(FIRST)
  let isFirstFrame = true
  const growing = useRafFn(() => {
    // The first frame renders the first rows.
    if (isFirstFrame) return void (isFirstFrame = false)
    count.value *= 1.5
    if (count.value < length()) return
    count.value = Infinity
    growing.pause()
  })
  return count
}
