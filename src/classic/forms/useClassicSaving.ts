import { computed, reactive } from 'vue'
import { useSaving, type SavingOptions } from '@/shell/forms/useSaving'
import { getString } from '../shell/texts'

interface Status {
  isSubmitting: boolean
  isSaved: boolean
  serverError: string
  submitError: string
  clearErrors: () => void
}

/** How a save goes, as `ToastContainer` takes it. */
export const toastOf = (status: Status) => ({
  savingShow: status.isSubmitting,
  savedShow: status.isSaved,
  errorShow: Boolean(status.serverError || status.submitError),
  errorText: status.serverError || status.submitError,
  onErrorButton: status.clearErrors,
})

/** Saving without a form, in the page's language and with its `<ToastContainer v-bind="toast" />`. */
export function useClassicSaving(options?: SavingOptions) {
  const saving = useSaving({
    whenFailed: getString('js_error_try_again'),
    whenUnconfirmed: getString('js_not_confirmed'),
    ...options,
  })
  return { ...saving, toast: computed(() => toastOf(reactive(saving))) }
}
