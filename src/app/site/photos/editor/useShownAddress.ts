import { useObjectUrl } from '@vueuse/core'
import { computed } from 'vue'

/** An address for a photo that may be a file; a file's is released when another comes, or the component goes. */
export function useShownAddress(source: () => Blob | string | undefined) {
  const shown = computed(source)
  const local = useObjectUrl(() => (typeof shown.value === 'string' ? undefined : shown.value))
  return computed(() => (typeof shown.value === 'string' ? shown.value : local.value))
}
