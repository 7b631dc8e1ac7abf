import { computed, ref } from 'vue'
import { useChecklistStore } from '../store/checklist'
import { usePurchasedStore } from '../store/purchased'

/**
 * The gifts tile comes first if there are gifts, or if the set-up is complete. Until that is known it is rendered
 * first, so that it does not move other tiles later.
 */
export function useGiftsPosition() {
  const checklist = useChecklistStore()
  const purchased = usePurchasedStore()

  const isSettled = ref(checklist._ts > 0 && purchased._ts > 0)
  // The tiles show their own load errors.
  void Promise.allSettled([checklist.ensure(), purchased.ensure()]).then(() => (isSettled.value = true))

  const giftsTilePositionUp = computed(
    () => !isSettled.value || checklist.progressValue === 100 || purchased.purchasedTotalAmount > 0,
  )
  return { isSettled, giftsTilePositionUp }
}
