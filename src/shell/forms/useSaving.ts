import {
  computed,
  getCurrentScope,
  onScopeDispose,
  reactive,
  toRefs,
  toValue,
  type MaybeRefOrGetter,
} from 'vue'
import { NOT_CONFIRMED } from '@/ui/status/failureTexts'
import { whileRunning } from '../changes/running'
import { whenKnown } from '../changes/whenKnown'
import { CalledOffError, isOwnMessage, reasonOf, statusOf, UnconfirmedError } from '../failures'

export { CalledOffError } from '../failures'

const NOT_SAVED = 'Your changes were not saved. Please try again.'

export interface SavingOptions {
  /** Shown if the server gives no error message, for example after a timeout. */
  whenFailed?: string
  /** Shown if the response got lost and it is unknown whether the change was made. */
  whenUnconfirmed?: MaybeRefOrGetter<string>
  /**
   * A message of the screen's own for an error; `undefined` for the usual one. Not called for an unknown outcome, a
   * conflict with the partner's change or the end of the session.
   */
  explain?: (error: unknown) => string | undefined
  /** Hides "saved" after this many milliseconds. By default it stays until the next change. */
  savedFor?: number
  /** The same for an error message. One about an unknown outcome, a conflict or the end of the session always stays. */
  failedFor?: number
  /** An error message stays until it is closed, even if a later save succeeds. */
  keepsErrors?: boolean
}

/**
 * The state of saving: part of `useForm`, and used alone for buttons and switches. `SaveStatus` shows it. `save` and
 * `submit` never throw. They return false once the screen is closed, so that nothing more happens there. While it is
 * unknown whether the change was made, the message says so, until the record can be loaded.
 */
export function useSaving({
  whenFailed = NOT_SAVED,
  whenUnconfirmed = NOT_CONFIRMED,
  explain,
  savedFor,
  failedFor,
  keepsErrors,
}: SavingOptions = {}) {
  const state = reactive({
    isSaved: false,
    /** The message about a failed save. */
    serverError: '',
    /** An error that a check of the screen finds before sending. */
    submitError: '',
  })
  const saves = reactive({ running: 0 })
  const isSubmitting = computed(() => saves.running > 0)
  let isOpen = true
  /** Increased when messages are cleared, that is, after typing, a new attempt, or closing the message. */
  let clearings = 0
  let fading: ReturnType<typeof setTimeout> | undefined

  if (getCurrentScope()) {
    onScopeDispose(() => {
      isOpen = false
      clearTimeout(fading)
    })
  }

  function clearErrors(): void {
    clearings++
    state.serverError = state.submitError = ''
  }

  function clearMessages(): void {
    clearErrors()
    clearTimeout(fading)
    state.isSaved = false
  }

  function tellSaved(): void {
    // Another save may have failed at the same time.
    state.isSaved = !state.serverError
    if (savedFor && isOpen) fading = setTimeout(() => (state.isSaved = false), savedFor)
  }

  function wordsFor(error: unknown, ifFailed?: string): string {
    if (error instanceof UnconfirmedError) return toValue(whenUnconfirmed)
    if (isOwnMessage(error)) return error.message
    if (ifFailed && statusOf(error) !== undefined) return ifFailed
    return explain?.(error) ?? reasonOf(error) ?? ifFailed ?? whenFailed
  }

  /** Replaces the message about an unknown outcome once the outcome is known. Returns whether the change was made. */
  async function followUp(error: unknown, ifFailed?: string): Promise<boolean> {
    const clearingsBefore = clearings
    const isMade = await whenKnown(error, () => isOpen && clearings === clearingsBefore)
    if (isMade === undefined) return false
    clearErrors()
    if (isMade) tellSaved()
    else state.serverError = wordsFor((error as UnconfirmedError).cause, ifFailed)
    return isMade
  }

  /** Returns the error, if there was one. */
  async function attempt(send: () => Promise<unknown>, ifFailed?: string): Promise<unknown> {
    if (keepsErrors) state.isSaved = false
    else clearMessages()
    saves.running++
    try {
      await whileRunning(send)
      tellSaved()
      return undefined
    } catch (error) {
      if (error instanceof CalledOffError) return error
      console.error(error)
      state.isSaved = false
      state.serverError = wordsFor(error, ifFailed)
      // These messages stay: trying again does not help, and the couple has to find out what has happened.
      const isLasting = error instanceof UnconfirmedError || isOwnMessage(error)
      if (failedFor && isOpen && !isLasting) fading = setTimeout(clearErrors, failedFor)
      return error
    } finally {
      saves.running--
    }
  }

  /**
   * Saves something, also while other saves are running, and returns whether it succeeded. `ifFailed` is for a route
   * that reports its errors with status 200: the message in an error status is then not meant for the couple.
   */
  async function save(send: () => Promise<unknown>, ifFailed?: string): Promise<boolean> {
    const failure = await attempt(send, ifFailed)
    void followUp(failure, ifFailed)
    return !failure && isOpen
  }

  /**
   * For buttons: like `save`, but ignored while another save is running. If it is unknown whether the change was made,
   * `submit` returns only when that is known.
   */
  async function submit(send: () => Promise<unknown>, ifFailed?: string): Promise<boolean> {
    if (isSubmitting.value) return false
    const failure = await attempt(send, ifFailed)
    return failure ? followUp(failure, ifFailed) : isOpen
  }

  return { ...toRefs(state), isSubmitting, clearErrors, clearMessages, save, submit }
}
