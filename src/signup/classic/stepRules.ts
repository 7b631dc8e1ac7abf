import { completeDay } from '../questions/dates'
import { plainName } from '../questions/plainName'
import { hasAccount, SignupDataStore } from '../signupData'
import { startData } from '../startData'

const { get } = SignupDataStore

export const names = ['fname', 'lname', 'partner_fname', 'partner_lname'] as const
export type NameField = (typeof names)[number]

/** Unlike the newer sign-up, this one accepts digits, but no accented letters. */
export const isValidName = (name: string) => /^[\w'\-\s.]+$/.test(plainName(name))

export function errorForName(field: NameField, name: string): string {
  if (name.trim()) return isValidName(name) ? '' : 'Invalid name'
  return field.endsWith('fname') ? 'First' : 'Last'
}

export const dateValidationError = (date: string) =>
  completeDay(date) ? '' : `invalid or missing date ${date}`

export const locationValidationError = (country: string) =>
  country.trim() ? '' : 'Invalid or missing location'

/** Removes the sample items that belong to none of the types. 0 means "no item" and stays. */
export function cleanUpForeignItems(types: string[]): void {
  const { registries = {} } = startData()
  const samples = types.flatMap((type) => registries[type] ?? [])
  const allowed = new Set(['0', ...samples.map(({ id }) => String(id))])
  SignupDataStore.set(
    'items',
    get('items').filter((item) => allowed.has(String(item))),
  )
}

export const hasHoneymoon = () => SignupDataStore.typeIsActive('honeymoon')

/** Whether a step is answered, in the order of the steps. */
export const isComplete = {
  couple: () => names.every((name) => isValidName(get(name))),
  date: () =>
    !dateValidationError(get('event_date') ?? '') && !locationValidationError(get('location_country')),
  type: () => get('event_types').length > 0,
  destination: () => !hasHoneymoon() || get('destination_unknown') || get('destination') !== '',
  currency: () =>
    Boolean(get('country') && get('currency') && get('legal_first_name') && get('legal_last_name')),
  email: hasAccount,
}

export type ClassicStep = keyof typeof isComplete
