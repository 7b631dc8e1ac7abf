import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import type { StripeSettings } from '@/shell/records/payments'
import { useResource } from '../requests/useResource'

const noAccount = (): StripeSettings => ({
  account_id: null,
  created_at: null,
  name_verified: false,
  external_account: false,
  charges_enabled: false,
  action_required: false,
  in_review: false,
  payout_failed: false,
})

export const useStripeSettingsStore = defineStore('stripe_settings', () => {
  const state = reactive(noAccount())
  const resource = useResource('stripe_settings', state, { keepsRefusal: true })

  return {
    ...toRefs(state),
    ...resource,
    nameVerified: computed(() => state.name_verified),
    accountIdShort: computed(() => state.account_id?.slice(-8) ?? ''),
    createdAt: computed(() => state.created_at),
    accountNeedsAttention: computed(() => state.action_required),
    externalAccount: computed(() => state.external_account),
    hasPayoutError: computed(() => state.payout_failed),
    /** There is something to do for the couple: with the account itself or with the bank details. */
    needsAttention: computed(() => state.action_required || state.payout_failed || !state.external_account),
    isPending: computed(() => state.in_review),
    isAcceptingPayments: computed(() => state.charges_enabled),
  }
})
