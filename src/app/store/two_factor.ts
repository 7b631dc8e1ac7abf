import { defineStore } from 'pinia'
import { CANNOT_TELL, NO_TRACE, type IfLost, type Trace } from '@/shell/changes/confirmed'
import { passOnce } from '@/shell/code/passOnce'
import { RefusedError } from '@/shell/failures'
import { isRecord, isSet, isText } from '@/shell/guards/shape'
import type { MfaMethod } from '@/shell/records/contact'
import { askForData, sendChange } from '../requests/changes'
import { usePhoneStore } from './phone'
import { useUserStore } from './user'
import { useUserAttributesStore } from './user_attributes'

/** For a wrong code these routes respond with status 200 and an empty or false body. */
const isYes = (reply: unknown): reply is unknown => {
  if (!isSet(reply)) throw new RefusedError(reply)
  return true
}

const sendCode = (path: string, body: object, opened: Trace) =>
  passOnce((ifLost) => sendChange(path, body, { expect: isYes, ifLost }), opened)

const request = (path: string, body?: object, ifLost: IfLost = CANNOT_TELL) =>
  sendChange(path, body, { ifLost })

/** The server rejects all other requests until the log-in code was accepted. */
function challengePassed(): Trace {
  let isPassed = false
  return {
    async reload() {
      const { tfa_required } = await askForData('/our-registry')
      isPassed = !isSet(tfa_required)
    },
    isMade: () => isPassed,
  }
}

/** Two-factor sign-in: sending its codes and changing its method. The current method is `mfa_method` of the user. */
export const useTwoFactorStore = defineStore('two_factor', () => {
  const user = useUserStore()
  const phone = usePhoneStore()
  const attributes = useUserAttributesStore()

  async function putInForce(method: MfaMethod | null, path: string, body?: object): Promise<void> {
    await request(path, body, {
      reload: () => Promise.all([user.load(), phone.load()]),
      isMade: () => user.mfa_method === method && !(method === 'SMS' && phone.unconfirmed_number),
    })
    user.mfa_method = method
    phone.unconfirmed_number = null
    for (const module of [user, phone]) void module.refresh()
  }

  /** Returns the URL to open next on the web site, if the response has one. */
  async function passChallenge(code: string): Promise<string | undefined> {
    let reply: unknown
    await passOnce(
      async (ifLost) => (reply = await request('/login/tfa', { code }, ifLost)),
      challengePassed(),
    )
    const next = isRecord(reply) && isRecord(reply.data) ? reply.data.next : undefined
    return isText(next) && next ? next : undefined
  }

  return {
    passChallenge,
    resendChallengeCode: () => request('/login/tfa-resend-code'),

    /** Confirms the method that was chosen at sign-up. */
    submitCode(otp: string): Promise<void> {
      const wasPending = Boolean(attributes.pendingMfaMethod)
      // If there was no attribute before, its absence proves nothing.
      const isMade = () => (wasPending ? !attributes.pendingMfaMethod : undefined)
      return sendCode('/users/submit-code', { otp }, { reload: attributes.load, isMade })
    },
    switchToEmail: () =>
      request('/users/send_to_email', undefined, {
        reload: attributes.load,
        isMade: () => attributes.pendingMfaMethod === 'EMAIL' || undefined,
      }),
    resendCode: (selectedMethod: string) =>
      request('/users/resend-otp-code-with-short-term', { selectedMethod }),

    /**
     * Changing the method takes three steps: send a code, verify it, set the method. The first one changes nothing that
     * the couple sees, and can be repeated.
     */
    requestMethod: (selectedMethod: MfaMethod) =>
      request('/users/resources/set-requested-mfa-method', { selectedMethod }, NO_TRACE),
    confirmMethod: (otp: string, selectedMethod: string | null | undefined) =>
      sendCode('/users/resources/confirm-requested-mfa-method', { otp, selectedMethod }, CANNOT_TELL),
    /** The server expects `status: false` here, although this turns two-factor sign-in on. */
    setMethod: (method: MfaMethod) =>
      putInForce(method, '/users/resources/set-two-fa', { status: false, method }),
    disable: () => putInForce(null, '/users/resources/disable-two-fa'),
  }
})
