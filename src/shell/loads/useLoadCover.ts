import { computed, ref } from 'vue'
import { useHasLeft } from '../guards/useAction'
import { isFinal, loadAgain } from './loadAgain'

interface WaitOptions {
  showsLoading?: boolean
  /** The load to repeat after an error, if it is not the whole one. */
  again?: () => Promise<unknown>
}

/**
 * The state of a loading overlay. Only the newest load counts. After an error the overlay shows it, and the load is
 * repeated in the background until it succeeds.
 */
export function useLoadCover() {
  const isLoading = ref(true)
  const loadingError = ref(false)
  const hasLeft = useHasLeft()
  let newest = 0

  /**
   * Never throws. Resolves with true once the data has loaded, however late, and with false if the server has
   * rejected the request, the screen was closed, or a newer load has started.
   */
  async function waitFor(
    load: () => Promise<unknown>,
    { showsLoading = true, again = load }: WaitOptions = {},
  ): Promise<boolean> {
    const number = ++newest
    const isNeeded = () => number === newest && !hasLeft()
    const end = (hasFailed: boolean) => {
      if (!isNeeded()) return false
      isLoading.value = false
      loadingError.value = hasFailed
      return !hasFailed
    }
    isLoading.value = showsLoading
    loadingError.value = false
    try {
      await load()
    } catch (error) {
      end(true)
      if (isFinal(error)) return false
      try {
        await loadAgain(again, isNeeded)
      } catch {
        return false
      }
    }
    return end(false)
  }

  return {
    isLoading,
    loadingError,
    isCovered: computed(() => isLoading.value || loadingError.value),
    waitFor,
  }
}
