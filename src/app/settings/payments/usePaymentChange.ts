import { computed, reactive, ref } from 'vue'
import { useRouter } from 'vue-router'
import { productAnalytics } from '@/platform/tracking/analytics'
import { showAlert } from '@/platform/dialogs'
import { PAYMENT_TYPE_BALANCE } from '@/shell/appConstants'
import { reasonOf, UnconfirmedError } from '@/shell/failures'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { needsCode, useConfirmation } from '../../common/confirmation/useConfirmation'
import { usePaymentTypeStore } from '../../store/payment_type'
import { openPageOf } from './paymentPages'
import type { PaymentOptions } from './usePaymentOptions'

const NOT_CHANGED = 'Your payment option was not changed. Please try again.'
const NOT_KNOWN = 'We could not confirm that your payment option was changed. Please try again.'

/** Changes the payment type: asks for the code and for a confirmation, saves, and opens the page of the type. */
export function usePaymentChange(options: PaymentOptions, startAnew: () => void) {
  const router = useRouter()
  const payment = usePaymentTypeStore()
  const { confirm } = useConfirmation()
  const hasLeft = useHasLeft()
  const isQuestionOpen = ref(false)
  const isSaved = ref(false)

  async function proceed(ask?: 'always'): Promise<void> {
    if (!(await confirm({ ask, cancelVerify: startAnew }))) return
    if (options.isNewChoice) isQuestionOpen.value = true
    else if (options.selectedPaymentType) await openPageOf(options.selectedPaymentType, router)
  }

  async function tellFailure(error: unknown): Promise<void> {
    if (hasLeft()) return
    if (needsCode(error)) return proceed('always')
    if (!(error instanceof UnconfirmedError)) return showAlert(reasonOf(error) ?? NOT_CHANGED)
    void showAlert(NOT_KNOWN)
    // Until it has loaded, no type is marked as current.
    startAnew()
  }

  const change = useAction(async () => {
    const { selectedPaymentType: type } = options
    if (!options.countryCode || !payment.currencycode || !type) return
    const before = payment.online_payment_type || (payment.isPayPalPending ? 'PAYPAL_CP (pending)' : null)
    try {
      // The request also contains country and currency, which the partner may have changed on another phone.
      await payment.loadAnew()
      const { countryCode: country } = options
      await payment.choose({ country, currency: payment.currencycode, payment_type: type })
    } catch (error) {
      return tellFailure(error)
    }
    productAnalytics.track('Updated Payment Type', { From: before, To: type })
    if (hasLeft()) return
    if (type !== PAYMENT_TYPE_BALANCE) return openPageOf(type, router)
    options.picked = undefined
    isSaved.value = true
    window.scrollTo(0, 0)
  })
  const press = useAction(async () => change.busy.value || proceed())

  return reactive({
    isQuestionOpen,
    isSaved,
    submitting: change.busy,
    isBusy: computed(() => change.busy.value || press.busy.value),
    press: press.run,
    send: change.run,
  })
}
