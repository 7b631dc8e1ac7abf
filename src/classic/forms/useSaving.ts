import { computed, reactive, toRefs } from 'vue'
import { useAction } from '@/shell/guards/useAction'
import { reasonOf, RefusedError } from '@/shell/failures'
import { getString } from '../shell/texts'

function messageFor(error: unknown, whenFailed?: string): string {
  const isPlainNo = error instanceof RefusedError && error.status === undefined
  if (whenFailed && !isPlainNo) return whenFailed
  return reasonOf(error) ?? whenFailed ?? getString('js_error_try_again')
}

/** How a screen's saving goes, for its `ToastContainer`: `<ToastContainer v-bind="toast" />`. */
export function useSaving() {
  const state = reactive({
    isSubmitting: false,
    isSaved: false,
    /** Why the last save failed. */
    serverError: '',
    /** What a check at submit time has found. */
    submitError: '',
  })
  let running = 0

  function clearErrors(): void {
    state.serverError = state.submitError = ''
  }

  /**
   * Sends something, beside whatever is still being sent, and says whether it was saved. A request that fails
   * is told in the service's own words, or with `whenFailed`.
   */
  async function save(send: () => Promise<unknown>, whenFailed?: string): Promise<boolean> {
    running++
    clearErrors()
    Object.assign(state, { isSubmitting: true, isSaved: false })
    try {
      await send()
      state.isSaved = true
      return true
    } catch (error) {
      console.error(error)
      Object.assign(state, { isSaved: false, serverError: messageFor(error, whenFailed) })
      return false
    } finally {
      state.isSubmitting = --running > 0
    }
  }

  const toast = computed(() => ({
    savingShow: state.isSubmitting,
    savedShow: state.isSaved,
    errorShow: Boolean(state.serverError || state.submitError),
    errorText: state.serverError || state.submitError,
    onErrorButton: clearErrors,
  }))

  /** The same for a form's button: nothing happens while the last press is still being sent. */
  const { run: submit } = useAction(save)

  return { ...toRefs(state), toast, clearErrors, save, submit }
}
