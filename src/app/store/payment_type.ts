import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import {
  PAYMENT_TYPE_BALANCE,
  PAYMENT_TYPE_PAYPAL,
  PAYMENT_TYPE_PAYPAL_CP,
  PAYMENT_TYPE_STRIPE,
} from '@/shell/appConstants'
import { isBoolean, isText, nullable, shape } from '@/shell/guards/shape'
import type { PaymentType } from '@/shell/records/payments'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { paymentTypeRules } from '../rules/paymentTypeRules'

const noSettings = (): PaymentType => ({
  online_payment_type: null,
  pending_payment_type: null,
  countrycode: '',
  currencycode: '',
  usecash: false,
  usecheck: false,
  useother: false,
  othertitle: null,
  use_wv_gives: false,
  paypalconfirmed: false,
  paypalverified: false,
  no_cta_for_offline: false,
})

const isPaymentType = shape<PaymentType>({
  online_payment_type: nullable(isText),
  pending_payment_type: nullable(isText),
  countrycode: isText,
  currencycode: isText,
  usecash: isBoolean,
  usecheck: isBoolean,
  useother: isBoolean,
  othertitle: nullable(isText),
  use_wv_gives: isBoolean,
  paypalconfirmed: isBoolean,
  paypalverified: isBoolean,
  no_cta_for_offline: isBoolean,
})

export const usePaymentTypeStore = defineStore('payment_type', () => {
  const state = reactive(noSettings())
  const resource = useResource('payment_type', state, { expect: isPaymentType })
  const isInForce = (type: string) => computed(() => state.online_payment_type === type)

  async function showWvGives(isShown: boolean): Promise<void> {
    try {
      await sendChange('/users/payment-type/status', undefined, { params: { use_wv_gives_status: isShown } })
      state.use_wv_gives = isShown
    } finally {
      void resource.refresh()
    }
  }

  return {
    ...toRefs(state),
    ...resource,
    showWvGives,
    paymentReady: computed(() => paymentTypeRules.paymentReady(state)),
    isBalance: isInForce(PAYMENT_TYPE_BALANCE),
    isStripe: isInForce(PAYMENT_TYPE_STRIPE),
    isPaypal: isInForce(PAYMENT_TYPE_PAYPAL),
    isPaypalCP: isInForce(PAYMENT_TYPE_PAYPAL_CP),
    isOffline: computed(() => state.usecash || state.usecheck),
  }
})
