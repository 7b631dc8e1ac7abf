import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { isText, nullable, shape } from '@/shell/guards/shape'
import type { StripeBankAccount } from '@/shell/records/payments'
import { useResource } from '../requests/useResource'

const isBankAccount = shape<StripeBankAccount>({ last_four: nullable(isText) })

/** Only a couple that has confirmed with a code may read it. */
export const useStripeBankAccountStore = defineStore('stripe_bank_account', () => {
  const state = reactive<StripeBankAccount>({ last_four: null })
  const resource = useResource('stripe_bank_account', state, { expect: isBankAccount })
  return { ...toRefs(state), ...resource }
})
