import { showAlert } from '@/platform/dialogs'
import type { TextTable } from './records/classic'
import { pageSession } from './session/session'

interface Options {
  /** Whether a key that the table lacks is worth an alert. */
  tellsMissing: (key: string) => boolean
}

/** Looks texts up in the page's language; only British English falls back to the American texts. */
export function createGetString(table: () => TextTable, { tellsMissing }: Options) {
  return function getString(key: string): string {
    const texts = Object.hasOwn(table(), key) ? table()[key] : undefined
    if (!texts && tellsMissing(key)) void showAlert(`xlation label not found = ${key}`)
    const { lang } = pageSession
    const text = texts?.[lang] || (lang === 'en_GB' && texts?.en_US)
    return text || `NEEDS TRANSLATION: ${key}`
  }
}
