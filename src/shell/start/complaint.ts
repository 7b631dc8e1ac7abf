import { showAlert } from '@/platform/dialogs'
import { isValidEmailAddress } from '../session/emailAddress'
import { getString } from './texts'

const SHORTEST_PASSWORD = 4

export const emailComplaint = (email: string) => !isValidEmailAddress(email) && 'lbl_proper_email'
export const passwordComplaint = (password: string) =>
  password.length < SHORTEST_PASSWORD && 'lbl_please_min_4_chars'

/** Says what the first wrong field needs and leads there. True when there was one. */
export async function complainAbout(
  form: HTMLFormElement | null,
  complaints: Record<string, string | false>,
): Promise<boolean> {
  const [name, text] = Object.entries(complaints).find(([, complaint]) => complaint) ?? []
  if (!name || !text) return false
  await showAlert(getString(text))
  const field = form?.elements.namedItem(name)
  if (field instanceof HTMLElement) field.focus()
  return true
}
