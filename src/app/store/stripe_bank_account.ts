import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import type { StripeBankAccount } from '@/shell/records/payments'
import { useResource } from '../requests/useResource'

export const useStripeBankAccountStore = defineStore('stripe_bank_account', () => {
  const state = reactive<StripeBankAccount>({ last_four: null })
  const resource = useResource('stripe_bank_account', state, { keepsRefusal: true })
  return { ...toRefs(state), ...resource, lastFour: computed(() => state.last_four ?? '') }
})
