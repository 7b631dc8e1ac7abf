import { defineStore } from 'pinia'
import { ref } from 'vue'
import { isNumeric, shape } from '@/shell/guards/shape'
import { ask, sendChange } from '../requests/changes'
import { useUserStore } from './user'

const CONFIRMATION = '/users/settings/confirmation'

const isWindow = shape<{ message: number | string }>({ message: isNumeric })

/** The short-term confirmation: an accepted code lets sensitive requests pass for a while. */
export const useConfirmationStore = defineStore('confirmation', () => {
  const user = useUserStore()
  /** In milliseconds; 0 when no confirmation is known to hold. The service has the last word. */
  const sessionValidUntil = ref(0)
  let lookups = 0

  function holdsFor(seconds: number): boolean {
    lookups++
    sessionValidUntil.value = seconds > 0 ? Date.now() + seconds * 1000 : 0
    return seconds > 0
  }

  /** Learns how long the confirmation still holds; a failure counts as "no longer". */
  async function getShortTermFlag(): Promise<void> {
    const mine = ++lookups
    const { message } = await ask(CONFIRMATION, { expect: isWindow }).catch(() => ({ message: 0 }))
    if (mine === lookups) holdsFor(Number(message))
  }

  /** Has a code sent, unless the confirmation still holds. */
  async function sendCode(): Promise<'sent' | 'confirmed'> {
    const reply = await sendChange('/users/settings/send-code-to-user', { mode: user.mfa_method })
    return holdsFor(Number.parseInt(String(reply), 10)) ? 'confirmed' : 'sent'
  }

  async function checkCode(code: string): Promise<void> {
    await sendChange(CONFIRMATION, { code }, { validateStatus: (status) => status === 200 })
    await getShortTermFlag()
  }

  async function forget(): Promise<void> {
    await sendChange('/users/forget-short-term-tfa')
  }

  return {
    sessionValidUntil,
    needConfirmation: () => Boolean(user.mfa_method) && Date.now() > sessionValidUntil.value,
    getShortTermFlag,
    sendCode,
    resendCode: () => sendChange('/users/resend-otp-code'),
    checkCode,
    forget,
  }
})
