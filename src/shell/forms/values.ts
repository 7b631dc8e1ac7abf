/** Only plain objects and arrays are traversed; files, dates and other instances count as one value. */
export const isPlain = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

export function mapLeaves<T>(value: T, change: (leaf: unknown) => unknown): T {
  if (Array.isArray(value)) return value.map((entry: unknown) => mapLeaves(entry, change)) as T
  if (!isPlain(value)) return change(value) as T
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, mapLeaves(part, change)])) as T
}

export const copyOf = <T>(values: T): T => mapLeaves(values, (leaf) => leaf)

/** A copy with all strings trimmed. */
export const trimmed = <T>(values: T): T =>
  mapLeaves(values, (leaf) => (typeof leaf === 'string' ? leaf.trim() : leaf))

/** The server mixes types: true, 1 and "1" mean the same, as do false, 0, "0", null and "". */
export const plain = (value: unknown) =>
  mapLeaves(value, (leaf) => {
    if (leaf instanceof Blob) return leaf
    return leaf === '0' ? '' : String(leaf === true ? 1 : leaf || '').trim()
  })

/** Ignores upper and lower case, and surrounding spaces. */
export const isSameText = (one: string | null, other: string) =>
  one?.trim().toLowerCase() === other.trim().toLowerCase()

export function isSame(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, index) => isSame(entry, other[index]))
  }
  if (!isPlain(one) || !isPlain(other)) return Object.is(one ?? '', other ?? '')
  return Object.keys({ ...one, ...other }).every((key) => isSame(one[key], other[key]))
}

/**
 * The fields of `typed` that differ from the shown ones. To change an entry of a list, put them over what the server has
 * sent: `{ ...stored, ...editsIn(typed, shownOf(stored)) }`.
 */
export const editsIn = <Values extends object>(typed: Values, shown: Values) =>
  Object.fromEntries(
    Object.entries(typed).filter(
      ([name, value]) => !isSame(trimmed(value), trimmed(shown[name as keyof Values])),
    ),
  ) as Partial<Values>

type Leaf = string | number | boolean | null | undefined | Blob | Date

/** The path of a field, at any depth: "email", "address.city", "guests.2.fname". */
export type FieldPath<T> = T extends Leaf
  ? never
  : T extends readonly (infer Entry)[]
    ? `${number}` | `${number}.${FieldPath<Entry>}`
    : { [Key in keyof T & string]: Key | `${Key}.${FieldPath<T[Key]>}` }[keyof T & string]

type PartOf<T, Key> = T extends readonly (infer Entry)[] ? Entry : Key extends keyof T ? T[Key] : never

export type FieldValue<T, Path> = Path extends `${infer Key}.${infer Rest}`
  ? FieldValue<PartOf<T, Key>, Rest>
  : PartOf<T, Path>

type Holder = Record<string, unknown> | undefined
const follow = (values: unknown, keys: string[]) =>
  keys.reduce((part, key) => (part as Holder)?.[key], values)

export const valueAt = (values: object, path: string): unknown => follow(values, path.split('.'))

export function setValueAt(values: object, path: string, value: unknown): void {
  const keys = path.split('.')
  const last = keys.pop() ?? path
  const holder = follow(values, keys) as Holder
  if (holder) holder[last] = value
}
