import { dayOf, momentOf } from '@/shell/days'
import type { SetupAnswers } from '@/shell/records/classicSetup'
import { App } from '../shell/app'
import { isValidPassword } from '../shell/tools/checks'
import { getString } from '../shell/texts'

/** The checked fields, in the order of the screen. */
const checkedFields = ['names1', 'names2', 'signup_pw2', 'location', 'date', 'path'] as const
export type CheckedField = (typeof checkedFields)[number]

const WORD = '[\\p{L}\\p{M}\\p{N}_]+'
const twoWords = new RegExp(`${WORD}\\s+${WORD}`, 'u')
const cityAndRegion = new RegExp(`${WORD},\\s?${WORD}`, 'u')

const holds: Record<CheckedField, (text: string) => boolean> = {
  names1: (text) => twoWords.test(text),
  names2: (text) => twoWords.test(text),
  signup_pw2: (text) => !App.userData.isShell || isValidPassword(text),
  location: (text) => cityAndRegion.test(text),
  // For an invalid date, such as 31 February, `Date` returns another day.
  date: (text) => text !== '' && dayOf(momentOf(text)) === text,
  path: (text) => text === '' || /^[a-z\d-]{5,30}$/i.test(text),
}

const messages: Record<CheckedField, () => string> = {
  names1: () => getString('js_full_name'),
  names2: () => getString('js_partner_name'),
  signup_pw2: () => getString('lbl_password_requirements'),
  location: () => getString('js_location'),
  date: () => getString('js_wedding_date'),
  path: () => getString('msg_sorry_url_length'),
}

export const isValid = (field: CheckedField, text = '') => holds[field](text)

export const messageOf = (field: CheckedField) => messages[field]()

export const invalidFields = (answers: SetupAnswers): CheckedField[] =>
  checkedFields.filter((field) => !isValid(field, answers[field]))
