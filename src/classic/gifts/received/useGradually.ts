import { useRafFn } from '@vueuse/core'
import { computed, ref, type Ref } from 'vue'

const AT_ONCE = 12

/** Draws a long list a few rows a frame, so that the page never stands still for it. */
export function useGradually<Entry>(entries: Ref<Entry[]>) {
  const count = ref(AT_ONCE)
  const growing = useRafFn(() => {
    count.value += AT_ONCE
    if (count.value >= entries.value.length) growing.pause()
  })
  return computed(() => (growing.isActive.value ? entries.value.slice(0, count.value) : entries.value))
}
