import { useTimeoutFn } from '@vueuse/core'
import { computed, ref } from 'vue'
import { showAlert } from '@/platform/dialogs'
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
 * The state of a form for a one-time code. Only one request runs at a time, and `accepted` is called at most once,
 * and never after the form was closed.
 */
export function useCodeEntry(requests: CodeRequests, accepted: () => void) {
  const digits = ref(noDigits())
  const state = ref<'typing' | 'checking' | 'resending' | 'wrong' | 'used' | 'failed' | 'accepted'>('typing')
  const isComplete = computed(() => digits.value.every(Boolean))
  const isLocked = computed(() => ['checking', 'resending', 'accepted'].includes(state.value))
  const sent = useTimeoutFn(() => undefined, SENT_FOR, { immediate: false })
  const hasLeft = useHasLeft()
  /**
   * The last code whose outcome is unknown. A code is accepted only once, so a rejection after that proves nothing.
   */
  let codeInDoubt: string | undefined

  function fail(error: unknown, outcome: typeof state.value, noSms = NO_SMS) {
    if (hasLeft()) return
    state.value = outcome
    if (cannotSendSms(error)) void showAlert(noSms)
  }

  async function submitCode() {
    if (isLocked.value) return
    state.value = isComplete.value ? 'checking' : 'wrong'
    if (!isComplete.value) return
    const code = digits.value.join('')
    try {
      await requests.check(code)
    } catch (error) {
      if (error instanceof UnconfirmedError) codeInDoubt = code
      if (!isSurelyRefused(error)) return fail(error, 'failed')
      return fail(error, code === codeInDoubt ? 'used' : 'wrong')
    }
    state.value = 'accepted'
    if (!hasLeft()) accepted()
  }

  /** Clears the boxes and requests a new code with `send`. Returns whether it was sent. */
  async function startOver(send: () => Promise<unknown>): Promise<boolean> {
    if (isLocked.value) return false
    digits.value = noDigits()
    state.value = 'resending'
    sent.stop()
    try {
      await send()
      state.value = 'typing'
      return !hasLeft()
    } catch (error) {
      fail(error, cannotSendSms(error) ? 'typing' : 'failed', requests.noSmsOnResend)
      return false
    }
  }

  async function getNewCode() {
    if (!sent.isPending.value && (await startOver(requests.resend))) sent.start()
  }

  return { digits, state, isComplete, isLocked, isSent: sent.isPending, submitCode, startOver, getNewCode }
}
