import { watch, type Ref } from 'vue'
import { useSaving } from '@/shell/forms/useSaving'
import { STANDARD_ERROR } from '@/ui/status/failureTexts'
import { useSitePage } from '../../shared/sitePage'

/**
 * Saving without a form. The error message is in `error` while the section's dialog is open, and otherwise in a
 * toast.
 */
export function useSectionSaving(open: Ref<boolean | undefined>, friendlyName: string) {
  const page = useSitePage()
  const { isSubmitting, serverError, clearErrors, save } = useSaving({ explain: () => STANDARD_ERROR })
  watch(open, clearErrors)

  /** Returns whether it was saved. Does nothing while another save is running. */
  async function submit(send: () => Promise<unknown>): Promise<boolean> {
    if (isSubmitting.value) return false
    page.forgetNews()
    const isSaved = await save(send)
    if (isSaved) page.showSaved(friendlyName)
    else if (serverError.value && !open.value) page.showError(serverError.value)
    return isSaved
  }

  return { isSubmitting, error: serverError, submit }
}
