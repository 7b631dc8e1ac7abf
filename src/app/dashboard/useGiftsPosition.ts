import { computed, ref } from 'vue'
import { useChecklistStore } from '../store/checklist'
import { usePurchasedStore } from '../store/purchased'

/**
 * The gifts come first once there are some, or nothing is left to set up. Until that is known their tile waits
 * in the first place, so that it never pushes aside what the couple already sees.
 */
export function useGiftsPosition() {
  const checklist = useChecklistStore()
  const purchased = usePurchasedStore()

  const isSettled = ref(checklist._ts > 0 && purchased._ts > 0)
  // The tiles say so themselves when a load fails.
  void Promise.allSettled([checklist.ensure(), purchased.ensure()]).then(() => (isSettled.value = true))

  const giftsTilePositionUp = computed(
    () => !isSettled.value || checklist.progressValue === 100 || purchased.purchasedTotalAmount > 0,
  )
  return { isSettled, giftsTilePositionUp }
}
