import { ref } from 'vue'
import { CANNOT_TELL, type IfLost, type Trace } from '../changes/confirmed'
import { isSurelyRefused } from '../failures'
import { expectShape, isNumeric, shape } from '../guards/shape'
import { confirmationPhone, maskedEmail } from './masks'
import { passOnce } from './passOnce'

const CONFIRMATION = '/users/settings/confirmation'

const isWindow = shape<{ message: number | string }>({ message: isNumeric })

interface SendOptions {
  ifLost: IfLost
  validateStatus?: (status: number) => boolean
}

/** What a generation of pages knows of the couple, and its own way to the service. */
export interface ConfirmationSource {
  ask: (path: string) => Promise<unknown>
  send: (path: string, body: object | undefined, options: SendOptions) => Promise<unknown>
  /** "EMAIL", "SMS", or nothing while two-factor sign-in is off. */
  method: () => string | null | undefined
  email: () => string | null | undefined
  phone: () => string | null | undefined
  /** Loads method, address and number where they may be missing. */
  ensure?: () => Promise<unknown>
}

/** The short-term confirmation: an accepted code lets sensitive requests pass for a while. */
export function shortTermConfirmation({ ask, send, method, email, phone, ensure }: ConfirmationSource) {
  /** In milliseconds; 0 when no confirmation is known to hold. The service has the last word. */
  const sessionValidUntil = ref(0)
  let lookups = 0

  function holdsFor(seconds: number): boolean {
    lookups++
    sessionValidUntil.value = seconds > 0 ? Date.now() + seconds * 1000 : 0
    return seconds > 0
  }

  const holds = () => Date.now() <= sessionValidUntil.value

  /** Learns how long the confirmation still holds. The service refuses to say so when none does. */
  async function lookUp(): Promise<void> {
    const mine = ++lookups
    try {
      const { message } = expectShape(await ask(CONFIRMATION), isWindow, 'a confirmation')
      if (mine === lookups) holdsFor(Number(message))
    } catch (error) {
      if (mine === lookups) holdsFor(0)
      if (!isSurelyRefused(error)) throw error
    }
  }

  /** A failure counts as "no longer". */
  const getShortTermFlag = () => lookUp().catch(() => undefined)

  const opened: Trace = { reload: lookUp, isMade: holds }

  /** Has a code sent, unless the confirmation still holds. */
  async function sendCode(): Promise<'sent' | 'confirmed'> {
    // Nobody can tell here whether a code went out, but while the confirmation holds none was needed.
    const ifLost: Trace = { reload: lookUp, isMade: () => holds() || undefined }
    const reply = await send('/users/settings/send-code-to-user', { mode: method() }, { ifLost })
    if (reply === undefined) return 'confirmed'
    return holdsFor(Number.parseInt(String(reply), 10)) ? 'confirmed' : 'sent'
  }

  async function checkCode(code: string): Promise<void> {
    const validateStatus = (status: number) => status === 200
    await passOnce((ifLost) => send(CONFIRMATION, { code }, { ifLost, validateStatus }), opened)
    await getShortTermFlag()
  }

  return {
    sessionValidUntil,
    hasMethod: () => Boolean(method()),
    needConfirmation: () => Boolean(method()) && !holds(),
    getShortTermFlag,
    sendCode,
    resendCode: () => send('/users/resend-otp-code', undefined, { ifLost: CANNOT_TELL }),
    checkCode,
    /** Both the method and its address only name where the code goes; the dialog does without them. */
    ensureContact: async () => void (await Promise.allSettled([ensure?.()])),
    /** Where the code goes, without giving it away. */
    contact: () => (method() === 'EMAIL' ? maskedEmail(email()) : confirmationPhone(phone())),
  }
}

export type ShortTermConfirmation = Omit<ReturnType<typeof shortTermConfirmation>, 'sessionValidUntil'>
