import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { FRAUD_STATUS_REVIEW_REQUIRED } from '@/shell/appConstants'
import { stripeSettings } from '@/shell/records/payments'
import { useResource } from '../requests/useResource'
import { askOnboardingAddress, sendReturn, type ReturnParams } from './shared/onboarding'
import { usePaymentIssuesStore } from './payment_issues'
import { useUserStore } from './user'

export const STRIPE_ONBOARDING = '/users/settings/payments/stripe/onboarding'

export const useStripeSettingsStore = defineStore('stripe_settings', () => {
  const state = reactive(stripeSettings.empty())
  const resource = useResource('stripe_settings', state, { expect: stripeSettings.check })
  const user = useUserStore()
  /** Whether the couple has to act, for the account itself or for the bank details. */
  const needsAttention = computed(
    () => state.action_required || state.payout_failed || !state.external_account,
  )

  /** The status of bank deposits, for all pages. Steps for the couple take precedence. */
  const standing = computed(() => {
    if (state.payout_failed) return 'payoutFailed'
    if (needsAttention.value) return 'incomplete'
    if (state.in_review || user.fraud_status === FRAUD_STATUS_REVIEW_REQUIRED) return 'inReview'
    return state.charges_enabled ? 'working' : 'off'
  })

  return {
    ...toRefs(state),
    ...resource,
    accountIdShort: computed(() => state.account_id?.slice(-8) ?? ''),
    hasWorkingBankAccount: computed(() => state.external_account && !state.payout_failed),
    needsAttention,
    standing,
    /** Outside the US, guests can only pay if the account is complete. */
    takesGiftsAbroad: computed(() => standing.value === 'working'),

    onboardingAddress: () => askOnboardingAddress(STRIPE_ONBOARDING),

    reportReturn: (params: ReturnParams) =>
      sendReturn('/users/settings/payments/stripe/activated', params, {
        load: resource.load,
        refresh: () =>
          Promise.all([resource, useUserStore(), usePaymentIssuesStore()].map((module) => module.refresh())),
        isSetUp: () => state.name_verified,
      }),
  }
})
