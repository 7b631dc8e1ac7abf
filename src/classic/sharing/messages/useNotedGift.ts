import { giftById } from '../../shell/gifts/gifts'
import { leaveMissing } from '../../shell/navigation/leaveMissing'
import { router } from '../../shell/navigation/router'

/** The gift in the hash. If it does not exist, this redirects to the list of gifts. */
export function useNotedGift() {
  const gift = router.argument ? giftById(router.argument) : undefined
  if (!gift) leaveMissing('gifts')
  return gift
}
