/** Guard against malformed responses: the app uses a response only if it has the expected shape. */
export type Check<T> = (value: unknown) => value is T

/** The type that a check claims, so that a record is defined only once: `type Faq = Checked<typeof isFaq>`. */
export type Checked<C> = C extends Check<infer T> ? T : never

export class WrongAnswerError extends Error {
  constructor(what: string) {
    super(`The response is not ${what}`)
    this.name = 'WrongAnswerError'
  }
}

export const isText: Check<string> = (value): value is string => typeof value === 'string'
export const isNumber: Check<number> = (value): value is number =>
  typeof value === 'number' && Number.isFinite(value)

export const isBoolean: Check<boolean> = (value): value is boolean => typeof value === 'boolean'

/** For ids, which the server sends as numbers or as strings. */
export const isNumberOrText = either(isNumber, isText)

/** A number, or a string that contains one ("12.50"). */
export const isNumeric: Check<number | string> = (value): value is number | string =>
  isNumber(value) || (isText(value) && value.trim() !== '' && isNumber(Number(value)))

/** A boolean in any form that the server sends. */
export const isFlag = oneOf(true, false, 1, 0, '1', '0')

/** Reads a flag or an id that can be "0", which JavaScript counts as true. */
export const isSet = (value: unknown) => Boolean(value) && value !== '0'

export const isRecord: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** An object used as a map. The server may send an empty one as an empty array. */
export const isLookup: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  isRecord(value) || (Array.isArray(value) && value.length === 0)

export function oneOf<const T extends unknown[]>(...allowed: T): Check<T[number]> {
  return (value): value is T[number] => allowed.includes(value)
}

export function either<A, B>(one: Check<A>, other: Check<B>): Check<A | B> {
  return (value): value is A | B => one(value) || other(value)
}

/** The server sends null for a field without a value, or omits the field. */
export function nullable<T>(check: Check<T>): Check<T | null> {
  return (value): value is T | null => value === null || value === undefined || check(value)
}

export const isTextOrNull = nullable(isText)
export const isNumberOrNull = nullable(isNumber)
export const isNumericOrNull = nullable(isNumeric)

/** For fields that no screen reads. */
export const isAnything = (() => true) as unknown as Check<unknown>

export function optional<T>(check: Check<T>): Check<T | undefined> {
  return (value): value is T | undefined => value === undefined || check(value)
}

/** A map whose values all pass the check. */
export function lookupOf<T>(check: Check<T>): Check<Record<string, T>> {
  return (value): value is Record<string, T> => isLookup(value) && Object.values(value).every(check)
}

export function listOf<T>(check: Check<T>): Check<T[]> {
  return (value): value is T[] => Array.isArray(value) && value.every(check)
}

type MissingIn<T> = { [K in keyof T]: undefined extends T[K] ? K : never }[keyof T]
/** Fields that can be undefined are optional. */
type WithOptional<T> = Omit<T, MissingIn<T>> & Partial<Pick<T, MissingIn<T>>>

/** An object whose fields pass their checks. Every field of `T` needs one; other fields are allowed. */
export function shape<T extends object>(fields: { [K in keyof T]-?: Check<T[K]> }): Check<WithOptional<T>> {
  return (value): value is WithOptional<T> =>
    isRecord(value) &&
    Object.entries(fields).every(
      ([name, check]) => (check as Check<unknown> | undefined)?.(value[name]) ?? true,
    )
}

/**
 * For large records, such as those of the classic pages: checks only some fields, without which the screens would fail,
 * and trusts the server to send the others.
 */
export const partlyChecked = <T extends object>(fields: { [K in keyof T]?: Check<T[K]> }) =>
  shape(fields as { [K in keyof T]-?: Check<T[K]> }) as unknown as Check<T>

export function expectShape<T>(value: unknown, check: Check<T>, what: string): T {
  if (!check(value)) throw new WrongAnswerError(what)
  return value
}
