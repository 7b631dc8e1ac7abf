import { watch, type Ref } from 'vue'
import { useSaving } from '@/shell/forms/useSaving'
import { STANDARD_ERROR } from '@/ui/status/failureTexts'
import { useSitePage } from '../../shared/sitePage'

/** Saving without a form. A failure is `error` while the section's dialog is open, and a toast otherwise. */
export function useSectionSaving(open: Ref<boolean | undefined>, friendlyName: string) {
  const page = useSitePage()
  const { isSubmitting, serverError, clearErrors, save } = useSaving({ explain: () => STANDARD_ERROR })
  watch(open, clearErrors)

  /** Says whether it was saved; does nothing while the last one runs. */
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
