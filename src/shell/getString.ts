import { showAlert } from '@/platform/dialogs'
import type { TextTable } from './records/classic'
import { pageSession } from './session/session'

interface Options {
  /** Texts for the keys that the table does not have, or not in the page's language. */
  own?: TextTable
  /** Whether a missing key should be reported with an alert. */
  tellsMissing: (key: string) => boolean
}

/** Returns the text for a key in the page's language. Only British English falls back to the American texts. */
export function createGetString(table: () => TextTable, { own = {}, tellsMissing }: Options) {
  return function getString(key: string): string {
    const found = [table(), own].map((texts) => (Object.hasOwn(texts, key) ? texts[key] : undefined))
    if (!found.some(Boolean) && tellsMissing(key)) void showAlert(`xlation label not found = ${key}`)
    const { lang } = pageSession
    const text = found.map((texts) => texts?.[lang] || (lang === 'en_GB' && texts?.en_US)).find(Boolean)
    return text || `NEEDS TRANSLATION: ${key}`
  }
}
