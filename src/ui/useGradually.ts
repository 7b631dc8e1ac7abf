import { useRafFn } from '@vueuse/core'
import { ref, type Ref } from 'vue'

const AT_ONCE = 6

/** How many rows of a long list to draw: a few more each frame, so that the page never stands still for it. */
export function useGradually(length: () => number): Readonly<Ref<number>> {
  const count = ref(AT_ONCE)
  let isFirstFrame = true
  const growing = useRafFn(() => {
    // This one draws the first rows.
    if (isFirstFrame) return void (isFirstFrame = false)
    count.value += AT_ONCE
    if (count.value < length()) return
    count.value = Infinity
    growing.pause()
  })
  return count
}
