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

export const isRecord: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A record that is looked up by key; an empty one may come as an empty list. */
export const isLookup: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  isRecord(value) || (Array.isArray(value) && value.length === 0)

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
