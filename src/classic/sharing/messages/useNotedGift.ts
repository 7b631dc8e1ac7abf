import { useOpenedEntry } from '../../forms/useOpenedEntry'
import { useGiftScreen } from '../../shell/gifts/giftLoads'
import { giftById } from '../../shell/gifts/gifts'
import { router } from '../../shell/navigation/router'

/** The gift in the hash. If it does not exist, this redirects to the list of gifts. */
export function useNotedGift() {
  const { argument } = router
  const gift = useOpenedEntry(() => argument, giftById)
  useGiftScreen(() => gift.value !== undefined)
  return gift
}
