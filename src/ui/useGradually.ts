import { useRafFn } from '@vueuse/core'
import { ref, type Ref } from 'vue'

const AT_ONCE = 8

/** How many rows of a long list to draw: a few more each frame, so that the page never stands still for it. */
export function useGradually(length: () => number): Readonly<Ref<number>> {
  const count = ref(AT_ONCE)
  const growing = useRafFn(() => {
    count.value += AT_ONCE
    if (count.value < length()) return
    count.value = Infinity
    growing.pause()
  })
  return count
}
