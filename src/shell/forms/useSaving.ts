import { computed, getCurrentScope, onScopeDispose, reactive, toRefs } from 'vue'
import { NOT_CONFIRMED } from '@/ui/status/failureTexts'
import { reasonOf, statusOf, UnconfirmedError } from '../failures'

const NOT_SAVED = 'Your changes were not saved. Please try again.'

/** The couple has cancelled a save, for example by closing the code dialog. No message is shown. */
export class CalledOffError extends Error {
  constructor() {
    super('Cancelled')
  }
}

export interface SavingOptions {
  /** Shown if the server gives no error message, for example after a timeout. */
  whenFailed?: string
  /** Shown if the response got lost and it is unknown whether the change was made. */
  whenUnconfirmed?: string
  /** A message of the screen's own for an error; `undefined` for the usual one. Not called for an unknown outcome. */
  explain?: (error: unknown) => string | undefined
  /** Hides "saved" after this many milliseconds. By default it stays until the next change. */
  savedFor?: number
  /** The same for an error message. One about an unknown outcome always stays. */
  failedFor?: number
  /** An error message stays until it is closed, even if a later save succeeds. */
  keepsErrors?: boolean
}

/**
 * The state of saving: part of `useForm`, and used alone for buttons and switches. `SaveStatus` shows it. `save` and
 * `submit` never throw. They return false once the screen is closed, so that nothing more happens there.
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
  let fading: ReturnType<typeof setTimeout> | undefined

  if (getCurrentScope()) {
    onScopeDispose(() => {
      isOpen = false
      clearTimeout(fading)
    })
  }

  function clearErrors(): void {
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
    if (error instanceof UnconfirmedError) return whenUnconfirmed
    if (ifFailed && statusOf(error) !== undefined) return ifFailed
    return explain?.(error) ?? reasonOf(error) ?? ifFailed ?? whenFailed
  }

  /**
   * Saves something, also while other saves are running, and returns whether it succeeded. `ifFailed` is for a route
   * that reports its errors with status 200: the message in an error status is then not meant for the couple.
   */
  async function save(send: () => Promise<unknown>, ifFailed?: string): Promise<boolean> {
    if (keepsErrors) state.isSaved = false
    else clearMessages()
    saves.running++
    try {
      await send()
      tellSaved()
      return isOpen
    } catch (error) {
      if (error instanceof CalledOffError) return false
      console.error(error)
      state.isSaved = false
      state.serverError = wordsFor(error, ifFailed)
      // After an unknown outcome the couple has to look what happened, so that message stays.
      if (failedFor && isOpen && !(error instanceof UnconfirmedError))
        fading = setTimeout(clearErrors, failedFor)
      return false
    } finally {
      saves.running--
    }
  }

  /** Like `save`, but ignored while another save is running; for buttons. */
  const submit: typeof save = async (send, ifFailed) => !isSubmitting.value && save(send, ifFailed)

  return { ...toRefs(state), isSubmitting, clearErrors, clearMessages, save, submit }
}
