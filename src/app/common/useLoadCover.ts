import { computed, ref } from 'vue'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'

/** What a loading overlay shows while a screen waits for one thing after another; the newest request decides. */
export function useLoadCover() {
  const isLoading = ref(true)
  const loadingError = ref(false)
  const { latest } = useLatest()

  /** Never fails. Says whether to go on: the answer is there, the screen too, and nothing newer was asked for. */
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
