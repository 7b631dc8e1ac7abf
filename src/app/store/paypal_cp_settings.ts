import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { onceMade } from '@/shell/changes/onceMade'
import { ConflictError } from '@/shell/failures'
import { payPalSettings } from '@/shell/records/payments'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { askOnboardingAddress, sendReturn, type ReturnParams } from './shared/onboarding'
import { usePaymentIssuesStore } from './payment_issues'
import { usePaymentTypeStore } from './payment_type'

export const PAYPAL_CP = '/users/settings/payments/paypal-cp'

export const usePaypalCpSettingsStore = defineStore('paypal_cp_settings', () => {
  const payment = usePaymentTypeStore()
  const issues = usePaymentIssuesStore()
  const state = reactive(payPalSettings.empty())
  const resource = useResource('paypal_cp_settings', state, { expect: payPalSettings.check })

  /** Linking and unlinking an account also change the payment type and its issues. */
  async function refreshLink(): Promise<void> {
    await Promise.all([resource.refresh(), payment.refresh(), issues.refresh()])
  }

  const reportReturn = (params: ReturnParams) =>
    sendReturn(`${PAYPAL_CP}/onboard-return`, params, {
      load: resource.load,
      refresh: refreshLink,
      isSetUp: () => Boolean(state.merchant_id),
    })

  /** Makes the server check the account with PayPal again. */
  async function repopulateIssues(): Promise<void> {
    const path = `${PAYPAL_CP}/payment-issues/repopulate`
    await sendChange(path, undefined, { method: 'get', ifLost: NO_TRACE })
    await issues.load()
  }

  async function disconnect(): Promise<void> {
    const { email } = state
    await resource.loadAnew()
    if (email && state.merchant_id && state.email !== email)
      throw new ConflictError(
        'Another PayPal account has been linked in the meantime, so nothing was disconnected.',
      )
    const isSent = sendChange(PAYPAL_CP, undefined, {
      method: 'delete',
      ifLost: { reload: resource.load, isMade: () => !state.merchant_id },
    })
    await onceMade(isSent, () => {
      state.merchant_id = state.email = null
      return refreshLink()
    })
  }

  return {
    ...toRefs(state),
    ...resource,
    hasMerchantId: computed(() => Boolean(state.merchant_id)),
    onboardingAddress: () => askOnboardingAddress(`${PAYPAL_CP}/refer`),
    reportReturn,
    refreshLink,
    repopulateIssues,
    disconnect,
  }
})
