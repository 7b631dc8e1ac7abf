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

/** The save status as props of `ToastContainer`. */
export const toastOf = (status: Status) => ({
  savingShow: status.isSubmitting,
  savedShow: status.isSaved,
  errorShow: Boolean(status.serverError || status.submitError),
  errorText: status.serverError || status.submitError,
  onErrorButton: status.clearErrors,
})

/** `useSaving` in the page's language, with the props of `<ToastContainer v-bind="toast" />`. */
export function useClassicSaving(options?: SavingOptions) {
  const saving = useSaving({
    whenFailed: getString('js_error_try_again'),
    whenUnconfirmed: getString('js_not_confirmed'),
    ...options,
  })
  return { ...saving, toast: computed(() => toastOf(reactive(saving))) }
}
