import { isBoolean, isText, nullable, shape, type Check } from './shape'

/** How a field is checked, and its value until the record is loaded. */
interface Field<T> {
  check: Check<T>
  empty: T
}

export const flag: Field<boolean> = { check: isBoolean, empty: false }
export const text: Field<string> = { check: isText, empty: '' }
export const textOrNull: Field<string | null> = { check: nullable(isText), empty: null }

/**
 * Defines a record of the server once, by its fields: its type (`RecordOf`), the check of a response, and the record
 * before it is loaded follow from them.
 */
export function defineRecord<T extends object>(fields: { [K in keyof T]: Field<T[K]> }) {
  const partsOf = (part: keyof Field<unknown>) =>
    Object.fromEntries(Object.entries<Field<unknown>>(fields).map(([name, field]) => [name, field[part]]))
  return {
    check: shape<T>(partsOf('check') as { [K in keyof T]: Check<T[K]> }),
    empty: () => partsOf('empty') as T,
  }
}

export type RecordOf<Definition extends { empty: () => unknown }> = ReturnType<Definition['empty']>
