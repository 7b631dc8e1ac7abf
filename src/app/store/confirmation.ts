import { defineStore } from 'pinia'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { shortTermConfirmation } from '@/shell/code/shortTermConfirmation'
import { ask, sendChange } from '../requests/changes'
import { usePhoneStore } from './phone'
import { useUserStore } from './user'

/** The step-up confirmation: after an accepted code, sensitive requests are allowed for some time. */
export const useConfirmationStore = defineStore('confirmation', () => {
  const user = useUserStore()
  const phone = usePhoneStore()

  async function ensureContact(): Promise<void> {
    // If a code is needed all the same, the partner may have switched two-factor sign-in on.
    await (user.mfa_method ? user.ensure() : user.load())
    if (user.mfa_method === 'SMS') void Promise.allSettled([phone.ensure()])
  }

  return {
    ...shortTermConfirmation({
      ask,
      send: sendChange,
      method: () => user.mfa_method,
      email: () => user.username,
      phone: () => phone.phone_number,
      ensure: ensureContact,
    }),

    async forget(): Promise<void> {
      await sendChange('/users/forget-short-term-tfa', undefined, { ifLost: NO_TRACE })
    },
  }
})
