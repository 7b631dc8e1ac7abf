/**
 * Guard against malformed responses: the app uses a response only if it has the expected shape. `readAs` brings it into
 * this shape first, as far as that is safe.
 */
export interface Check<T> {
  (value: unknown): value is T
  /** Returns the standard form of a value that fails the check, or the value itself if it has none. */
  mend?: (value: unknown) => unknown
  /** Whether an entry of a list is an empty one, such as a link that was cleared. */
  isBlank?: (value: unknown) => boolean
}

/** The type that a check claims, so that a record is defined only once: `type Faq = Checked<typeof isFaq>`. */
export type Checked<C> = C extends Check<infer T> ? T : never
/** The same for a group of fields that are part of a larger record. */
export type CheckedFields<Fields> = WithOptional<{ [Name in keyof Fields]: Checked<Fields[Name]> }>

export class WrongAnswerError extends Error {
  constructor(what: string) {
    super(`The response is not ${what}`)
    this.name = 'WrongAnswerError'
  }
}

function mending<T>(check: (value: unknown) => value is T, mend: Check<T>['mend']): Check<T> {
  return Object.assign((value: unknown): value is T => check(value), { mend })
}

const mended = (value: unknown, check: Check<unknown>) =>
  check(value) || !check.mend ? value : check.mend(value)

/** The response and the fields that are being read, for the console. */
let path: string[] = []

function mendedField(record: Record<string, unknown>, name: string, check: Check<unknown>) {
  path.push(name)
  const value = record[name]
  // Some servers send an empty list as {}. As a whole response, that would say nothing.
  const isNothing = isRecord(value) && Object.keys(value).length === 0 && !check(value)
  const read = mended(isNothing ? [] : value, check)
  path.pop()
  return read
}

/** What the server sends for a field without a value. */
const isEmpty = (value: unknown) =>
  [undefined, null, false, ''].includes(value as null) || (Array.isArray(value) && value.length === 0)

/** For a field that can be missing: `empty` takes its place. A value that makes no sense is refused. */
export function orElse<T>(check: Check<T>, empty: T): Check<T> {
  return mending(
    (value): value is T => value === empty || check(value),
    (value) => (isEmpty(value) ? structuredClone(empty) : mended(value, check)),
  )
}

/** Numbers are converted, but never invented: a missing id or amount needs an `orElse`. */
export const isNumber = mending(
  (value): value is number => typeof value === 'number' && Number.isFinite(value),
  (value) => {
    const plain = withoutSeparators(value)
    return isNumeric(plain) ? Number(plain) : value
  },
)
/** A text that no screen can do without, such as the code of a currency. */
export const isCode = mending(
  (value): value is string => typeof value === 'string',
  (value) => (isNumber(value) ? String(value) : value),
)
export const isText = orElse(isCode, '')

/** For ids that stay as the server sends them, numbers or strings. Compare them as strings. */
export const isId = where(either(isNumber, isText), (id) => id !== '')
/** A missing id is read as null, so that it can be compared with null. */
export const isIdOrNull = ifUsable(isId)

/** "1,250.00" is 1250. "12,50" is not read, because it would become a hundred times as much. */
const withoutSeparators = (value: unknown) =>
  typeof value === 'string' && /^\s*-?[1-9]\d{0,2}(,\d{3})+(\.\d*)?\s*$/.test(value)
    ? value.replaceAll(',', '')
    : value

/** A number, or a string that contains one ("12.50"). */
export const isNumeric = mending(
  (value): value is number | string =>
    isNumber(value) || (typeof value === 'string' && value.trim() !== '' && isNumber(Number(value))),
  withoutSeparators,
)

/**
 * Reads a flag or an id that can be "0", which JavaScript counts as true, as it does "N". Flags with a check need no
 * `isSet`.
 */
export const isSet = (value: unknown) => Boolean(value) && !/^(0|false|no?|off)$/i.test(String(value))

/** A flag. Any form that the server sends is read as a boolean. */
export const isBoolean = mending((value): value is boolean => typeof value === 'boolean', isSet)

/** The same for the classic pages, whose server sends 1 and 0: numbers stay as they are, and "2" is 2. */
export const isSwitch = mending(
  (value): value is boolean | number => typeof value === 'boolean' || typeof value === 'number',
  (value) => (isNumeric(value) ? Number(value) : isSet(value)),
)

export const isRecord: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** An object used as a map. The server may send an empty one as an empty array. */
export const isLookup: Check<Record<string, unknown>> = (value): value is Record<string, unknown> =>
  isRecord(value) || (Array.isArray(value) && value.length === 0)

export function oneOf<const T extends unknown[]>(...allowed: T): Check<T[number]> {
  return mending(
    (value): value is T[number] => allowed.includes(value),
    (value) => allowed.find((one) => String(one) === String(value)) ?? value,
  )
}

export function either<A, B>(one: Check<A>, other: Check<B>): Check<A | B> {
  return (value): value is A | B => one(value) || other(value)
}

/** For a field that can be null or missing; a value that makes no sense is refused. */
export function nullable<T>(check: Check<T>): Check<T | null> {
  return mending(
    (value): value is T | null => value === null || value === undefined || check(value),
    (value) => (isEmpty(value) ? null : mended(value, check)),
  )
}

/**
 * For what is only shown, and never sent back: if it is missing or makes no sense, null or `empty` takes its place, and
 * the rest of the record is used.
 */
export function ifUsable<T>(check: Check<T>): Check<T | null>
export function ifUsable<T>(check: Check<T>, empty: T): Check<T>
export function ifUsable<T>(check: Check<T>, empty: T | null = null): Check<T | null> {
  return mending(
    (value): value is T | null => value === empty || check(value),
    (value) => [mended(value, check)].find(check) ?? structuredClone(empty),
  )
}

export const isTextOrNull = nullable(isText)
export const isNumberOrNull = nullable(isNumber)

/** For fields that no screen reads, and for what a save sends back as a whole. */
export const isAnything = (() => true) as unknown as Check<unknown>

/** For a field that is missing in good responses, too. Add `ifUsable` or `nullable` if it can also be null. */
export function optional<T>(check: Check<T>): Check<T | undefined> {
  return mending((value): value is T | undefined => value === undefined || check(value), check.mend)
}

/** A map whose values all pass the check. */
export function lookupOf<T>(check: Check<T>): Check<Record<string, T>> {
  return mending(
    (value): value is Record<string, T> => isLookup(value) && Object.values(value).every(check),
    (value) =>
      isRecord(value)
        ? Object.fromEntries(Object.keys(value).map((key) => [key, mendedField(value, key, check)]))
        : value,
  )
}

/** PHP turns a list with gaps into an object: {"0": …, "2": …}. */
const hasGaps = (value: unknown): value is Record<string, unknown> =>
  isRecord(value) && Object.keys(value).every((key) => /^\d+$/.test(key))

/** The entries of a list in any form, also of one that the server sends as its only entry. */
function entriesOf(value: unknown, check: Check<unknown>): unknown[] | undefined {
  if (Array.isArray(value)) return value
  if (hasGaps(value)) return Object.values(value)
  const only = mended(value, check)
  return !isEmpty(value) && check(only) ? [only] : undefined
}

/** Nothing, or a record that has only an id. */
const isBlankEntry = (value: unknown) =>
  isEmpty(value) ||
  (isRecord(value) &&
    'id' in value &&
    Object.entries(value).every(([name, field]) => name === 'id' || isEmpty(field)))

/**
 * `readAs` leaves out the entries that cannot be used. If none can be used and they are not just empty, it is another
 * list. A missing list is refused as well, because it would empty the couple's own: use `orElse(listOf(…), [])` where
 * that does no harm.
 */
export function listOf<T>(check: Check<T>): Check<T[]> {
  return mending(
    (value): value is T[] => Array.isArray(value) && value.every(check),
    (value) => {
      const entries = entriesOf(value, check)
      if (!entries?.length) return value
      const read = entries.map((entry) => mended(entry, check))
      const usable = read.filter(check)
      const isBlank = (entry: unknown) => isBlankEntry(entry) || check.isBlank?.(entry)
      if (usable.length === 0 && !read.every(isBlank)) return value
      if (usable.length < read.length) {
        const unusable = read.flatMap((entry, index) => (check(entry) ? [] : [index]))
        console.warn(`Entries that cannot be used, in ${path.join(': ')}:`, unusable)
      }
      return usable
    },
  )
}

/** A larger key is an id. */
const LAST_SLOT = 99

/** For a list whose entries are changed by their positions: `empty` takes the place of a gap. */
export function slotsOf<T>(check: Check<T>, empty: T): Check<T[]> {
  const areSlots = listOf(ifUsable(check, empty))
  return mending(areSlots, (value) => {
    const isSparse = hasGaps(value) && Object.keys(value).every((key) => Number(key) <= LAST_SLOT)
    const entries = isSparse ? Array.from(Object.assign([], value)) : entriesOf(value, check)
    return entries?.length ? mended(entries, areSlots) : value
  })
}

/** A list whose positions have meanings. */
export function rowOf<T extends unknown[]>(...checks: { [Index in keyof T]: Check<T[Index]> }): Check<T> {
  return mending(
    (value): value is T => Array.isArray(value) && checks.every((check, index) => check(value[index])),
    (value) =>
      Array.isArray(value)
        ? [...checks.map((check, index) => mended(value[index], check)), ...value.slice(checks.length)]
        : value,
  )
}

/** For a list that may not lack an entry, such as a cart: with one that cannot be used, it is refused. */
export const completeListOf = <T>(check: Check<T>): Check<T[]> =>
  mending(listOf(check), (value) => entriesOf(value, check)?.map((entry) => mended(entry, check)) ?? value)

/** For a list that is only shown, and never sent back: it is empty if none of its entries can be used. */
export const shownListOf = <T>(check: Check<T>): Check<T[]> => ifUsable(listOf(check), [])

/** A check with a further condition. In a list, an entry that only lacks this is an empty one. */
export function where<T>(check: Check<T>, isMet: (value: T) => boolean): Check<T> {
  const isComplete = mending((value): value is T => check(value) && isMet(value), check.mend)
  return Object.assign(isComplete, { isBlank: check })
}

type MissingIn<T> = { [K in keyof T]: undefined extends T[K] ? K : never }[keyof T]
/** Fields that can be undefined are optional. */
type WithOptional<T> = Omit<T, MissingIn<T>> & Partial<Pick<T, MissingIn<T>>>

/** An object whose fields pass their checks. Every field of `T` needs one; other fields are allowed. */
export function shape<T extends object>(fields: { [K in keyof T]-?: Check<T[K]> }): Check<WithOptional<T>> {
  const checks = Object.entries<Check<unknown>>(fields)
  return mending(
    (value): value is WithOptional<T> =>
      isRecord(value) && checks.every(([name, check]) => check(value[name])),
    (value) => {
      // An object with none of the fields is another record, such as an error.
      if (!isRecord(value) || !checks.some(([name]) => name in value)) return value
      const odd = checks.filter(([name, check]) => !check(value[name]))
      return {
        ...value,
        ...Object.fromEntries(odd.map(([name, check]) => [name, mendedField(value, name, check)])),
      }
    },
  )
}

/**
 * For large records, such as those of the classic pages: checks only some fields, without which the screens would fail,
 * and trusts the server to send the others.
 */
export const partlyChecked = <T extends object>(fields: { [K in keyof T]?: Check<T[K]> }) =>
  shape(fields as { [K in keyof T]-?: Check<T[K]> }) as unknown as Check<T>

/**
 * Reads a response in its standard form: a field without a value gets its empty one, ids and amounts are converted, and
 * entries of lists that cannot be used are left out. Other fields stay as they are. What is another thing altogether,
 * such as an error, throws a `WrongAnswerError`.
 */
export function readAs<T>(value: unknown, check: Check<T>, what: string): T {
  path = [what]
  const read = mended(value, check)
  if (!check(read)) throw new WrongAnswerError(what)
  return read
}
