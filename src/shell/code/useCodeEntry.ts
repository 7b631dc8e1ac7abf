import { useTimeoutFn } from '@vueuse/core'
import { computed, ref } from 'vue'
import { showAlert } from '@/platform/dialogs'
import { whenKnown } from '../changes/whenKnown'
import { isSurelyRefused, statusOf, UnconfirmedError } from '../failures'
import { useHasLeft } from '../guards/useAction'

const CODE_LENGTH = 6
const SENT_FOR = 30_000

export const NO_SMS = 'Error, we cannot send SMS to your phone. Please contact support'
export const cannotSendSms = (error: unknown) => statusOf(error) === 424

export interface CodeRequests {
  /** Throws a `RefusedError` if the code is wrong. */
  check: (code: string) => Promise<unknown>
  resend: () => Promise<unknown>
  /** Replaces the default message if a new code cannot be sent by SMS. */
  noSmsOnResend?: string
}

const noDigits = () => Array<string>(CODE_LENGTH).fill('')

/**
 * "unconfirmed": the response to the code got lost. "unsent": the same for the request for a new code. "failed": the
 * code can be sent again.
 */
type State = 'typing' | 'checking' | 'resending' | 'wrong' | 'unconfirmed' | 'unsent' | 'failed' | 'accepted'

/**
 * The state of a form for a one-time code. Only one request runs at a time, and `accepted` is called at most once,
 * and never after the form was closed.
 */
export function useCodeEntry(requests: CodeRequests, accepted: () => void) {
  const digits = ref(noDigits())
  const state = ref<State>('typing')
  const isComplete = computed(() => digits.value.every(Boolean))
  const isLocked = computed(() => ['checking', 'resending', 'accepted'].includes(state.value))
  const sent = useTimeoutFn(() => undefined, SENT_FOR, { immediate: false })
  const hasLeft = useHasLeft()
  /**
   * The last code whose outcome is unknown. A code is accepted only once, so a rejection after that proves nothing.
   */
  let codeInDoubt: string | undefined
  let checks = 0

  function fail(error: unknown, outcome: State, noSms = NO_SMS) {
    if (hasLeft()) return
    state.value = outcome
    // A new code is needed, however recent the last one is.
    if (outcome === 'unconfirmed') sent.stop()
    if (cannotSendSms(error)) void showAlert(noSms)
  }

  function accept() {
    state.value = 'accepted'
    if (!hasLeft()) accepted()
  }

  /** Continues by itself once the record shows that the code was accepted, unless another one is checked. */
  async function followUpCheck(error: UnconfirmedError) {
    const check = checks
    const isMade = await whenKnown(error, () => check === checks && !hasLeft())
    if (isMade) accept()
    else if (isMade === false && state.value === 'unconfirmed') state.value = 'failed'
  }

  async function followUpNewCode(error: unknown) {
    const isSent = await whenKnown(error, () => state.value === 'unsent' && !hasLeft())
    if (isSent !== undefined) state.value = isSent ? 'typing' : 'failed'
  }

  async function submitCode() {
    if (isLocked.value || state.value === 'unconfirmed') return
    state.value = isComplete.value ? 'checking' : 'wrong'
    if (!isComplete.value) return
    checks++
    const code = digits.value.join('')
    try {
      await requests.check(code)
    } catch (error) {
      if (error instanceof UnconfirmedError) {
        codeInDoubt = code
        void followUpCheck(error)
        return fail(error, 'unconfirmed')
      }
      if (!isSurelyRefused(error)) return fail(error, 'failed')
      return fail(error, code === codeInDoubt ? 'unconfirmed' : 'wrong')
    }
    accept()
  }

  /** Clears the boxes and requests a new code with `send`. Returns whether it was sent. */
  async function startOver(send: () => Promise<unknown>): Promise<boolean> {
    if (isLocked.value) return false
    digits.value = noDigits()
    state.value = 'resending'
    sent.stop()
    try {
      await send()
    } catch (error) {
      if (state.value !== 'resending') return false
      const outcome = error instanceof UnconfirmedError ? 'unsent' : 'failed'
      fail(error, cannotSendSms(error) ? 'typing' : outcome, requests.noSmsOnResend)
      void followUpNewCode(error)
      return false
    }
    // The code before may have turned out to be accepted.
    if (state.value !== 'resending') return false
    state.value = 'typing'
    return !hasLeft()
  }

  async function getNewCode() {
    if (!sent.isPending.value && (await startOver(requests.resend))) sent.start()
  }

  return { digits, state, isComplete, isLocked, isSent: sent.isPending, submitCode, startOver, getNewCode }
}
