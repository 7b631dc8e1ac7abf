import { showAlert } from '@/platform/dialogs'
import type { TextTable } from './records/classic'
import { pageSession } from './session/session'

interface Options {
  /** Whether a missing key should be reported with an alert. */
  tellsMissing: (key: string) => boolean
}

/** Returns the text for a key in the page's language. Only British English falls back to the American texts. */
export function createGetString(table: () => TextTable, { tellsMissing }: Options) {
  return function getString(key: string): string {
    const texts = Object.hasOwn(table(), key) ? table()[key] : undefined
    if (!texts && tellsMissing(key)) void showAlert(`xlation label not found = ${key}`)
    const { lang } = pageSession
    const text = texts?.[lang] || (lang === 'en_GB' && texts?.en_US)
    return text || `NEEDS TRANSLATION: ${key}`
  }
}
