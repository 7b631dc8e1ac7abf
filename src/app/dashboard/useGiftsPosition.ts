import { ref } from 'vue'
import { useChecklistStore } from '../store/checklist'
import { usePurchasedStore } from '../store/purchased'
import { useUserStore } from '../store/user'

/**
 * The gifts tile comes first if there are gifts, or if the set-up is complete. Until that is known it is rendered
 * first, so that it does not move other tiles later. It then keeps its place while the dashboard is open: a first gift
 * can arrive at any time.
 */
export function useGiftsPosition() {
  const checklist = useChecklistStore()
  const purchased = usePurchasedStore()
  const comesFirst = () => checklist.progressValue === 100 || purchased.purchasedTotalAmount > 0

  const isSettled = ref(checklist._ts > 0 && purchased._ts > 0)
  const giftsTilePositionUp = ref(!isSettled.value || comesFirst())
  // The tiles show their own load errors.
  void Promise.allSettled([checklist.ensure(), purchased.ensure(), useUserStore().ensure()]).then(() => {
    isSettled.value = true
    giftsTilePositionUp.value = comesFirst()
  })

  return { isSettled, giftsTilePositionUp }
}
