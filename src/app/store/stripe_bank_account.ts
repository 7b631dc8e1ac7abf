import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { stripeBankAccount, type BankDetails } from '@/shell/records/payments'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { useStripeSettingsStore } from './stripe_settings'

const ACCOUNTS = '/users/settings/payments/stripe/external_accounts'

/** Reading and changing it need a step-up confirmation. */
export const useStripeBankAccountStore = defineStore('stripe_bank_account', () => {
  const stripe = useStripeSettingsStore()
  const state = reactive(stripeBankAccount.empty())
  const resource = useResource('stripe_bank_account', state, { expect: stripeBankAccount.check })
  const isOnFile = (end: string) => stripe.hasWorkingBankAccount && state.last_four === end

  async function save({ account_number, routing_number }: BankDetails): Promise<void> {
    const end = account_number.slice(-4)
    const wasOnFile = isOnFile(end)
    await sendChange(
      ACCOUNTS,
      { account_number, routing_number },
      {
        ifLost: {
          reload: () => Promise.all([resource.load(), stripe.load()]),
          // The record contains only the last four digits, which another account can share.
          isMade: () => (wasOnFile ? undefined : isOnFile(end)),
        },
      },
    )
    state.last_four = end
    stripe.external_account = true
    stripe.payout_failed = false
    void stripe.refresh()
    void resource.refresh()
  }

  return { ...toRefs(state), ...resource, save }
})
