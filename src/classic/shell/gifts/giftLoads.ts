import { ref, watch } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { App } from '../app'
import { leaveMissing } from '../navigation/leaveMissing'
import { numberRequest } from '../requests/wholeRecords'
import { fetchGifts, getAppData, reloadUserData } from '../start/appData'

export async function loadGifts(): Promise<void> {
  const store = numberRequest('gifts')
  store(await fetchGifts())
}

/**
 * For screens that show gifts. If the server has marked the list as out of date, it can lack gifts or even be empty, so
 * this reloads it. If that fails, it reloads all data of the couple, which can show the road-block, unless `isShown`: the
 * couple may be typing.
 */
export function useGiftsLoad(isShown = () => false) {
  const isLoading = ref(Boolean(App.userData.gifts.needsRefresh))
  const hasLeft = useHasLeft()

  async function refresh(): Promise<void> {
    try {
      await loadGifts()
    } catch (error) {
      console.error(error)
      if (!hasLeft() && !isShown()) await getAppData()
    }
    isLoading.value = false
  }

  if (isLoading.value) void refresh()
  return isLoading
}

/** The same for the screen of one gift. If the gift does not exist, this redirects to the list. */
export function useGiftScreen(isShown: () => boolean): void {
  const isLoading = useGiftsLoad(isShown)
  watch(
    () => isShown() || isLoading.value,
    (isThere) => isThere || leaveMissing('gifts'),
    { immediate: true, flush: 'post' },
  )
}

/** Loads gifts and balance in the background. Until that succeeds, the list stays as it is. */
export const updateGifts = (): Promise<void> =>
  reloadUserData().catch((error: unknown) => console.debug('The gifts are loaded again later:', error))
