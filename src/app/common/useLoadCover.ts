import { computed, ref } from 'vue'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'

/** The state of a loading overlay for a screen that sends several requests in turn. The newest request counts. */
export function useLoadCover() {
  const isLoading = ref(true)
  const loadingError = ref(false)
  const { latest } = useLatest()

  /**
   * Never throws. Returns true if the request has succeeded, the screen is still open, and no newer request follows.
   */
  async function waitFor(request: Promise<unknown>, { showsLoading = true } = {}): Promise<boolean> {
    loadingError.value = false
    isLoading.value = showsLoading
    try {
      if ((await latest(request)) === OUTDATED) return false
    } catch {
      loadingError.value = true
    }
    isLoading.value = false
    return !loadingError.value
  }

  return {
    isLoading,
    loadingError,
    isCovered: computed(() => isLoading.value || loadingError.value),
    waitFor,
  }
}
