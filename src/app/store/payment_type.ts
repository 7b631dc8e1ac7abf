import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import {
  PAYMENT_TYPE_BALANCE,
  PAYMENT_TYPE_PAYPAL,
  PAYMENT_TYPE_PAYPAL_CP,
  PAYMENT_TYPE_STRIPE,
} from '@/shell/appConstants'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { onceMade } from '@/shell/changes/onceMade'
import { paymentType } from '@/shell/records/payments'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { paymentTypeRules } from '../rules/paymentTypeRules'

const PENDING_PAYPAL = 'paypal_cp'

export const usePaymentTypeStore = defineStore('payment_type', () => {
  const state = reactive(paymentType.empty())
  const resource = useResource('payment_type', state, { expect: paymentType.check })
  const isInForce = (type: string) => computed(() => state.online_payment_type === type)
  const isPayPalPending = computed(() => state.pending_payment_type === PENDING_PAYPAL)
  const isChosen = (type: string) =>
    state.online_payment_type === type || (type === PAYMENT_TYPE_PAYPAL_CP && isPayPalPending.value)

  /** Changes the online payment type. PayPal stays pending until an account is linked. */
  async function choose(choice: { country: string; currency: string; payment_type: string }): Promise<void> {
    const type = choice.payment_type
    const isSent = sendChange('/users/payment-type', choice, {
      ifLost: { reload: resource.load, isMade: () => isChosen(type) },
    })
    await onceMade(isSent, async () => {
      if (type === PAYMENT_TYPE_PAYPAL_CP) {
        // The choice is saved, even if this fails.
        await Promise.allSettled([sendChange('/users/pending-payment-type', undefined, { ifLost: NO_TRACE })])
        state.pending_payment_type = PENDING_PAYPAL
      } else {
        state.online_payment_type = type
      }
      await resource.refresh()
    })
  }

  async function showWvGives(isShown: boolean): Promise<void> {
    await sendChange('/users/payment-type/status', undefined, {
      params: { use_wv_gives_status: isShown },
      ifLost: { reload: resource.load, isMade: () => state.use_wv_gives === isShown },
    })
    state.use_wv_gives = isShown
    void resource.refresh()
  }

  return {
    ...toRefs(state),
    ...resource,
    choose,
    showWvGives,
    isPayPalPending,
    paymentReady: computed(() => paymentTypeRules.paymentReady(state)),
    isBalance: isInForce(PAYMENT_TYPE_BALANCE),
    isStripe: isInForce(PAYMENT_TYPE_STRIPE),
    isPaypal: isInForce(PAYMENT_TYPE_PAYPAL),
    isPaypalCP: isInForce(PAYMENT_TYPE_PAYPAL_CP),
    isUsUsd: computed(() => state.countrycode === 'US' && state.currencycode === 'USD'),
    isOffline: computed(() => state.usecash || state.usecheck),
  }
})
