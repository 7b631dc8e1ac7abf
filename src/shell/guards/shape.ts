/** Guard against a wrong answer: a reply is stored only if it has the expected shape. */
export type Check<T> = (value: unknown) => value is T

export class WrongAnswerError extends Error {
  constructor(what: string) {
    super(`The answer is not ${what}`)
    this.name = 'WrongAnswerError'
  }
}

export const isText: Check<string> = (value): value is string => typeof value === 'string'
export const isNumber: Check<number> = (value): value is number =>
  typeof value === 'number' && Number.isFinite(value)

export const isBoolean: Check<boolean> = (value): value is boolean => typeof value === 'boolean'

/** Ids and the like, which the service sends either way. */
export const isNumberOrText = either(isNumber, isText)

/** A number, or a text that holds one ("12.50"). */
export const isNumeric: Check<number | string> = (value): value is number | string =>
  isNumber(value) || (isText(value) && value.trim() !== '' && isNumber(Number(value)))

/** Yes or no in any of the service's spellings: true, 1, "1", false, 0, "0". */
export const isFlag = oneOf(true, false, 1, 0, '1', '0')

export const isRecord: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A record that is looked up by key; an empty one may come as an empty list. */
export const isLookup: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  isRecord(value) || (Array.isArray(value) && value.length === 0)

export function oneOf<const T extends unknown[]>(...allowed: T): Check<T[number]> {
  return (value): value is T[number] => allowed.includes(value)
}

export function either<A, B>(one: Check<A>, other: Check<B>): Check<A | B> {
  return (value): value is A | B => one(value) || other(value)
}

/** Null or left out: the service does either with a field that has no value. */
export function nullable<T>(check: Check<T>): Check<T | null> {
  return (value): value is T | null => value === null || value === undefined || check(value)
}

export function optional<T>(check: Check<T>): Check<T | undefined> {
  return (value): value is T | undefined => value === undefined || check(value)
}

/** A look-up whose every value passes. */
export function lookupOf<T>(check: Check<T>): Check<Record<string, T>> {
  return (value): value is Record<string, T> => isLookup(value) && Object.values(value).every(check)
}

export function listOf<T>(check: Check<T>): Check<T[]> {
  return (value): value is T[] => Array.isArray(value) && value.every(check)
}

/** A record whose named fields pass; further fields are welcome. */
export function shape<T extends object>(fields: { [K in keyof T]?: Check<T[K]> }): Check<T> {
  return (value): value is T =>
    isRecord(value) &&
    Object.entries(fields).every(
      ([name, check]) => (check as Check<unknown> | undefined)?.(value[name]) ?? true,
    )
}

export function expectShape<T>(value: unknown, check: Check<T>, what: string): T {
  if (!check(value)) throw new WrongAnswerError(what)
  return value
}
