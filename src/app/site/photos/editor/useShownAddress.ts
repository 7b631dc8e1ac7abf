import { useObjectUrl } from '@vueuse/core'
import { computed } from 'vue'

/**
 * The URL of a photo, which can be a file. The URL of a file is revoked when it is replaced or the component is
 * unmounted.
 */
export function useShownAddress(source: () => Blob | string | undefined) {
  const shown = computed(source)
  const local = useObjectUrl(() => (typeof shown.value === 'string' ? undefined : shown.value))
  return computed(() => (typeof shown.value === 'string' ? shown.value : local.value))
}
