import { defineStore } from 'pinia'
import { RefusedError } from '@/shell/failures'
import { isRecord, isText } from '@/shell/guards/shape'
import type { MfaMethod } from '@/shell/records/contact'
import { sendChange } from '../requests/changes'
import { unlessMade } from '../requests/lostAnswers'
import { useUserStore } from './user'

/** These requests say no to a wrong code with an empty or false body. */
async function sendCode(path: string, body: object): Promise<void> {
  const reply = await sendChange(path, body)
  if (!reply) throw new RefusedError(reply)
}

/** Two-factor sign-in: passing it, and choosing its method. The method in force is the user's `mfa_method`. */
export const useTwoFactorStore = defineStore('two_factor', () => {
  const user = useUserStore()

  async function putInForce(method: MfaMethod | null, path: string, body?: object): Promise<void> {
    await sendChange(path, body).catch(unlessMade(user, () => user.mfa_method === method))
    user.mfa_method = method
    void user.refresh()
  }

  /** Gives the address at which the web site goes on, if the service names one. */
  async function passChallenge(code: string): Promise<string | undefined> {
    const reply = await sendChange('/login/tfa', { code })
    const next = isRecord(reply) && isRecord(reply.data) ? reply.data.next : undefined
    return isText(next) && next ? next : undefined
  }

  return {
    passChallenge,
    resendChallengeCode: () => sendChange('/login/tfa-resend-code'),

    /** Proves the method that was chosen at sign-up. */
    submitCode: (otp: string) => sendCode('/users/submit-code', { otp }),
    switchToEmail: () => sendChange('/users/send_to_email'),
    resendCode: (selectedMethod: string) =>
      sendChange('/users/resend-otp-code-with-short-term', { selectedMethod }),

    /** A new method takes three steps: a code is sent that way, the code is checked, the method is set. */
    requestMethod: (selectedMethod: MfaMethod) =>
      sendChange('/users/resources/set-requested-mfa-method', { selectedMethod }),
    confirmMethod: (otp: string, selectedMethod: string | null | undefined) =>
      sendCode('/users/resources/confirm-requested-mfa-method', { otp, selectedMethod }),
    /** The service expects `status` false here, although this turns two-factor sign-in on. */
    setMethod: (method: MfaMethod) =>
      putInForce(method, '/users/resources/set-two-fa', { status: false, method }),
    disable: () => putInForce(null, '/users/resources/disable-two-fa'),
  }
})
