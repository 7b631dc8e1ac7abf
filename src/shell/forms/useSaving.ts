import { computed, getCurrentScope, onScopeDispose, reactive, toRefs } from 'vue'
import { NOT_CONFIRMED } from '@/ui/status/failureTexts'
import { reasonOf, statusOf, UnconfirmedError } from '../failures'

const NOT_SAVED = 'Your changes were not saved. Please try again.'

/** The couple has thought better of a save, by closing the code dialog, say. It ends without a word. */
export class CalledOffError extends Error {
  constructor() {
    super('Called off')
  }
}

export interface SavingOptions {
  /** Said of a failure for which the service has no words, such as no answer or a wrong one. */
  whenFailed?: string
  /** Said when the response got lost and nothing could tell whether the change was made. */
  whenUnconfirmed?: string
  /** For a screen that words failures itself; giving nothing leaves it to the service. An unknown outcome is none. */
  explain?: (error: unknown) => string | undefined
  /** "Saved" goes after so many milliseconds; otherwise it stays until the next change. */
  savedFor?: number
  /** The same for the line that tells of a failure; one about an unknown outcome stays. */
  failedFor?: number
  /** A failure is told until it is closed, whatever is saved meanwhile. */
  keepsErrors?: boolean
}

/**
 * How a screen's saving goes: under every form, and by itself for buttons and switches. `SaveStatus` shows it.
 * `save` and `submit` never throw, and give false once the screen is closed, so that nothing follows them then.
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
    /** Why the last save failed. */
    serverError: '',
    /** What a check at submit time has found. */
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
    // A save that ran beside this one may have failed.
    state.isSaved = !state.serverError
    if (savedFor && isOpen) fading = setTimeout(() => (state.isSaved = false), savedFor)
  }

  function wordsFor(error: unknown, ifFailed?: string): string {
    if (error instanceof UnconfirmedError) return whenUnconfirmed
    if (ifFailed && statusOf(error) !== undefined) return ifFailed
    return explain?.(error) ?? reasonOf(error) ?? ifFailed ?? whenFailed
  }

  /**
   * Sends something, beside whatever is still being sent, and says whether it was saved. `ifFailed` is for an
   * address that refuses inside a good reply: the words that come with a failure's status are not for the couple.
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
      // An unknown outcome is for the couple to look up, however long it takes to read that.
      if (failedFor && isOpen && !(error instanceof UnconfirmedError))
        fading = setTimeout(clearErrors, failedFor)
      return false
    } finally {
      saves.running--
    }
  }

  /** The same for a button: nothing happens while the last press is still being sent. */
  const submit: typeof save = async (send, ifFailed) => !isSubmitting.value && save(send, ifFailed)

  return { ...toRefs(state), isSubmitting, clearErrors, clearMessages, save, submit }
}
