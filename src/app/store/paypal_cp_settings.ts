import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import type { PayPalSettings } from '@/shell/records/payments'
import { useResource } from '../requests/useResource'

export const usePaypalCpSettingsStore = defineStore('paypal_cp_settings', () => {
  const state = reactive<PayPalSettings>({ merchant_id: null, email: null })
  const resource = useResource('paypal_cp_settings', state, { keepsRefusal: true })
  return {
    ...toRefs(state),
    ...resource,
    hasMerchantId: computed(() => Boolean(state.merchant_id)),
    getPayPalEmail: computed(() => state.email ?? ''),
  }
})
