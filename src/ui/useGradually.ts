import { useRafFn } from '@vueuse/core'
import { ref, type Ref } from 'vue'

const AT_ONCE = 6

/** The number of rows of a long list to render: a few more in each frame, so that the page stays responsive. */
export function useGradually(length: () => number): Readonly<Ref<number>> {
  const count = ref(AT_ONCE)
  let isFirstFrame = true
  const growing = useRafFn(() => {
    // The first frame renders the first rows.
    if (isFirstFrame) return void (isFirstFrame = false)
    count.value += AT_ONCE
    if (count.value < length()) return
    count.value = Infinity
    growing.pause()
  })
  return count
}
