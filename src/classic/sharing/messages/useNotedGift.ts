import { watch } from 'vue'
import { useOpenedEntry } from '../../forms/useOpenedEntry'
import { useGiftsLoad } from '../../shell/gifts/giftLoads'
import { giftById } from '../../shell/gifts/gifts'
import { leaveMissing } from '../../shell/navigation/leaveMissing'
import { router } from '../../shell/navigation/router'

/** The gift in the hash. If it does not exist, this redirects to the list of gifts. */
export function useNotedGift() {
  const { argument } = router
  const gift = useOpenedEntry(() => argument, giftById)
  const isShown = () => gift.value !== undefined
  const isLoading = useGiftsLoad(isShown)
  watch(
    () => isShown() || isLoading.value,
    (isThere) => isThere || leaveMissing('gifts'),
    { immediate: true },
  )
  return gift
}
