import {
  ifUsable,
  isAnything,
  isBoolean,
  isCode,
  isNumber,
  isId,
  isSwitch,
  isText,
  listOf,
  nullable,
  orElse,
  shape,
  type Check,
} from './shape'

/** How a field is checked, and its value until the record is loaded. */
interface Field<T> {
  check: Check<T>
  empty: T
}

const orNull = <T>(check: Check<T>): Field<T | null> => ({ check: nullable(check), empty: null })

export const number: Field<number> = { check: isNumber, empty: 0 }
/** A boolean in any form that the server sends; null stands for false. `hydrate` stores it as a boolean. */
export const flag: Field<boolean> = { check: nullable(isBoolean) as Check<boolean>, empty: false }
export const text: Field<string> = { check: isText, empty: '' }
/** A text that no screen can do without. */
export const code: Field<string> = { check: isCode, empty: '' }
export const textOrNull = orNull(isText)
export const numberOrNull = orNull(isNumber)
export const idOrNull = orNull(isId)
/** A time that no screen depends on. */
export const timeOrNull = orNull(ifUsable(isText))
/** For records that are stored without `hydrate`, such as those of the classic pages. */
export const onOrOff: Field<boolean | number> = { check: isSwitch, empty: false }
export const list = <T>(check: Check<T>): Field<T[]> => ({ check: orElse(listOf(check), []), empty: [] })
/** Always in the response, but null until then. */
export const loadedNumber: Field<number | null> = { check: isNumber, empty: null }
/** Stored as the server sends it; no screen reads it. */
export const unread: Field<unknown> = { check: isAnything, empty: null }

/**
 * Defines a record of the server once, by its fields: its type (`RecordOf`), the check of a response, and the record
 * before it is loaded follow from them.
 */
export function defineRecord<T extends object>(fields: { [K in keyof T]: Field<T[K]> }) {
  const partsOf = (part: keyof Field<unknown>) =>
    Object.fromEntries(Object.entries<Field<unknown>>(fields).map(([name, field]) => [name, field[part]]))
  return {
    check: shape(partsOf('check') as { [K in keyof T]-?: Check<T[K]> }) as unknown as Check<T>,
    empty: () => structuredClone(partsOf('empty')) as T,
  }
}

/** A record within another one; empty if the server does not send it. */
export function part<T extends object>(fields: { [K in keyof T]: Field<T[K]> }): Field<T> {
  const { check, empty } = defineRecord(fields)
  return { check: ifUsable(check, empty()), empty: empty() }
}

export type RecordOf<Definition extends { empty: () => unknown }> = ReturnType<Definition['empty']>
