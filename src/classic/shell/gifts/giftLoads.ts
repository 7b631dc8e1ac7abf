import { ref } from 'vue'
import { App } from '../app'
import { numberRequest } from '../requests/wholeRecords'
import { fetchGifts, getAppData, reloadUserData } from '../start/appData'

/** Reloads the gifts. If that fails, it reloads all data of the couple, which can show the road-block. */
async function refreshGifts(): Promise<void> {
  try {
    const store = numberRequest('gifts')
    store(await fetchGifts())
  } catch (error) {
    console.error(error)
    await getAppData()
  }
}

/**
 * For screens that show gifts. If the server has marked the list as out of date, this reloads it. Until then it can lack
 * gifts, or even be empty.
 */
export function useGiftsLoad() {
  const isLoading = ref(Boolean(App.userData.gifts.needsRefresh))
  if (isLoading.value) void refreshGifts().then(() => (isLoading.value = false))
  return isLoading
}

/** Loads gifts and balance in the background. Until that succeeds, the list stays as it is. */
export function updateGifts(): void {
  reloadUserData().catch((error: unknown) => console.debug('The gifts are loaded again later:', error))
}
