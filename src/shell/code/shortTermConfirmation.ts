import { ref } from 'vue'
import { CANNOT_TELL, type IfLost, type Trace } from '../changes/confirmed'
import { isSurelyRefused } from '../failures'
import { readAs, isNumeric, shape } from '../guards/shape'
import { confirmationPhone, maskedEmail } from './masks'
import { passOnce } from './passOnce'

const CONFIRMATION = '/users/settings/confirmation'

const isWindow = shape<{ message: number | string }>({ message: isNumeric })

interface SendOptions {
  ifLost: IfLost
  validateStatus?: (status: number) => boolean
}

/** The data and requests of the page: the registry app and the classic pages have their own. */
export interface ConfirmationSource {
  ask: (path: string) => Promise<unknown>
  send: (path: string, body: object | undefined, options: SendOptions) => Promise<unknown>
  /** "EMAIL", "SMS", or empty while two-factor sign-in is off. */
  method: () => string | null | undefined
  email: () => string | null | undefined
  phone: () => string | null | undefined
  /** Loads method, e-mail address and phone number if they are missing. */
  ensure?: () => Promise<unknown>
}

/** The step-up confirmation: after an accepted code, sensitive requests are allowed for some time. */
export function shortTermConfirmation({ ask, send, method, email, phone, ensure }: ConfirmationSource) {
  /** The remaining time in milliseconds; 0 if no confirmation is known to be valid. The server decides in the end. */
  const sessionValidUntil = ref(0)
  let lookups = 0

  function holdsFor(seconds: number): boolean {
    lookups++
    sessionValidUntil.value = seconds > 0 ? Date.now() + seconds * 1000 : 0
    return seconds > 0
  }

  const holds = () => Date.now() <= sessionValidUntil.value

  /** Loads how long the confirmation is valid. Throws if it cannot be loaded; a refusal means that there is none. */
  async function lookUp(): Promise<void> {
    const mine = ++lookups
    try {
      const { message } = readAs(await ask(CONFIRMATION), isWindow, 'a confirmation')
      if (mine === lookups) holdsFor(Number(message))
    } catch (error) {
      if (mine === lookups) holdsFor(0)
      if (!isSurelyRefused(error)) throw error
    }
  }

  /** Never throws: after an error it counts as expired. */
  const getShortTermFlag = () => lookUp().catch(() => undefined)

  const opened: Trace = { reload: lookUp, isMade: holds }

  /** Requests a code, unless the confirmation is still valid. */
  async function sendCode(): Promise<'sent' | 'confirmed'> {
    // No record shows whether a code was sent, but none is needed if the confirmation is still valid.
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
    /** Whether a code was accepted a short time ago, as far as known. */
    isConfirmed: holds,
    needConfirmation: () => Boolean(method()) && !holds(),
    lookUp,
    getShortTermFlag,
    sendCode,
    resendCode: () => send('/users/resend-otp-code', undefined, { ifLost: CANNOT_TELL }),
    checkCode,
    /** Method and address are only needed to say where the code is sent, so errors are ignored. */
    ensureContact: async () => void (await Promise.allSettled([ensure?.()])),
    /** The masked address or number. */
    contact: () => (method() === 'EMAIL' ? maskedEmail(email()) : confirmationPhone(phone())),
  }
}

export type ShortTermConfirmation = Omit<ReturnType<typeof shortTermConfirmation>, 'sessionValidUntil'>
