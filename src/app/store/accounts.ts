import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import type { BalanceAccount } from '@/shell/records/gifts'
import { useResource } from '../requests/useResource'

export const useAccountsStore = defineStore('accounts', () => {
  /** By `PAYMENT_SITE_…`; a couple can lack either account. */
  const state = reactive({ accounts: {} as Partial<Record<string, Partial<BalanceAccount>>> })
  const resource = useResource('accounts', state)
  return { ...toRefs(state), ...resource }
})
