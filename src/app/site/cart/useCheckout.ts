import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { computed } from 'vue'
import { showAlert } from '@/platform/dialogs'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { goTo } from '@/shell/pages'
import { servicePage } from '../../addresses/screens'
import { isGone, useCartStore } from '../../store/cart'
import { refusalOf } from '../shop/shop'
import { isWithinLimits } from '../shop/terms'

/** After this time, the guest has probably cancelled loading the order page and can try again. */
const LEAVING_TAKES = 15_000

/** Opens the order page for the cart. `onFailed` is called for errors without a message from the server. */
export function useCheckout(onFailed: () => void) {
  const cart = useCartStore()
  const hasLeft = useHasLeft()
  const leaving = useTimeoutFn(() => undefined, LEAVING_TAKES, { immediate: false })
  useEventListener('pageshow', leaving.stop)

  const cantCheckOut = computed(
    () =>
      cart.cartitems.every(isGone) ||
      (cart.anyAmountLine !== undefined && !isWithinLimits(cart.anyAmountLine.price)),
  )

  const { run: submit, busy } = useAction(async () => {
    if (cantCheckOut.value || leaving.isPending.value) return
    try {
      const orderPage = await cart.verify()
      // If the guest has closed the dialog meanwhile, the order page is not opened.
      if (!orderPage || hasLeft()) return
      leaving.start()
      goTo(servicePage(orderPage))
    } catch (error) {
      if (hasLeft()) return
      const refusal = refusalOf(error)
      if (refusal) void showAlert(refusal)
      else onFailed()
    }
  })

  return { submit, cantCheckOut, isCheckingOut: computed(() => busy.value || leaving.isPending.value) }
}
