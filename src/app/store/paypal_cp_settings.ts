import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { isText, nullable, shape } from '@/shell/guards/shape'
import type { PayPalSettings } from '@/shell/records/payments'
import { useResource } from '../requests/useResource'

const isPayPalSettings = shape<PayPalSettings>({ merchant_id: nullable(isText), email: nullable(isText) })

export const usePaypalCpSettingsStore = defineStore('paypal_cp_settings', () => {
  const state = reactive<PayPalSettings>({ merchant_id: null, email: null })
  const resource = useResource('paypal_cp_settings', state, { expect: isPayPalSettings })
  return {
    ...toRefs(state),
    ...resource,
    hasMerchantId: computed(() => Boolean(state.merchant_id)),
  }
})
