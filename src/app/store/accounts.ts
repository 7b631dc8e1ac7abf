import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { lookupOf, nullable } from '@/shell/guards/shape'
import { isBalanceAccount, type BalanceAccount } from '@/shell/records/gifts'
import { useResource } from '../requests/useResource'

const isAccounts = lookupOf(nullable(isBalanceAccount))

export const useAccountsStore = defineStore('accounts', () => {
  /** By "WISHVALE" and "TARGET". A couple can lack one or both accounts. */
  const state = reactive({ accounts: {} as Partial<Record<string, BalanceAccount | null>> })
  const resource = useResource('accounts', state, { expect: isAccounts })
  /** In dollars; 0 if the couple has no such account. */
  const balanceOf = (site: string) => state.accounts[site]?.balance ?? 0
  return { ...toRefs(state), ...resource, isLive: true, balanceOf }
})
