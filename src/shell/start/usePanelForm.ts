import { useTemplateRef } from 'vue'
import { showAlert } from '@/platform/dialogs'
import { RefusedError } from '../failures'
import { useSaving } from '../forms/useSaving'
import { isValidEmailAddress } from '../session/emailAddress'
import { getString } from './texts'

const SHORTEST_PASSWORD = 4

/** The text keys of the errors, by field name. */
type Complaints = Record<string, string | false>

export const emailComplaint = (email: string) => !isValidEmailAddress(email) && 'lbl_proper_email'
export const passwordComplaint = (password: string) =>
  password.length < SHORTEST_PASSWORD && 'lbl_please_min_4_chars'

/**
 * The form of a panel, bound with `ref="form"`. Errors are shown as alerts, and the first invalid field gets the
 * focus. `send` returns the server's error message, if there is one.
 */
export function usePanelForm(complaints: () => Complaints, send: () => Promise<string | undefined>) {
  const form = useTemplateRef<HTMLFormElement>('form')
  const saving = useSaving()

  async function submit(): Promise<void> {
    if (saving.isSubmitting.value) return
    const [name, text] = Object.entries(complaints()).find(([, complaint]) => complaint) ?? []
    if (name && text) {
      await showAlert(getString(text))
      const field = form.value?.elements.namedItem(name)
      if (field instanceof HTMLElement) field.focus()
      return
    }
    await saving.submit(async () => {
      const objection = await send()
      if (objection !== undefined) throw new RefusedError(objection)
    }, getString('lbl_error_try_again'))
    if (saving.serverError.value) await showAlert(saving.serverError.value)
  }
  return { busy: saving.isSubmitting, submit }
}
