import { computed, reactive, toRefs } from 'vue'
import { isRecord } from '@/shell/guards/shape'
import { useAction } from '@/shell/guards/useAction'
import { replyOf } from '@/shell/http'
import { getString } from '../shell/texts'

/** The service has answered, and the answer is no. Its words are shown to the couple. */
export class RefusedError extends Error {
  constructor(readonly reply: unknown) {
    super('The service has refused')
  }
}

const isPlainText = (value: unknown): value is string =>
  typeof value === 'string' && value.trim() !== '' && !/^\s*</.test(value)

function reasonOf(error: unknown, whenFailed?: string): string {
  const isRefusal = error instanceof RefusedError
  if (whenFailed && !isRefusal) return whenFailed
  const reply = isRefusal ? error.reply : replyOf(error)
  const reason = isRecord(reply) ? reply.message : reply
  return isPlainText(reason) ? reason : (whenFailed ?? getString('js_error_try_again'))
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
      Object.assign(state, { isSaved: false, serverError: reasonOf(error, whenFailed) })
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
