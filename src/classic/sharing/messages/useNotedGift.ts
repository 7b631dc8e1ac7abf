import { giftById } from '../../shell/gifts/gifts'
import { router } from '../../shell/navigation/router'

/** The gift that the hash names; without it the couple goes on to its gifts, and there is nothing to show. */
export function useNotedGift() {
  const gift = router.argument ? giftById(router.argument) : undefined
  if (!gift) router.replaceHash('gifts')
  return gift
}
