import { mergeOrder } from '../changes/mergeOrder'

/** Only plain objects and arrays are traversed; files, dates and other instances count as one value. */
const isPlain = (value: unknown): value is Record<string, unknown> =>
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

export function isSame(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, index) => isSame(entry, other[index]))
  }
  if (!isPlain(one) || !isPlain(other)) return Object.is(one ?? '', other ?? '')
  return Object.keys({ ...one, ...other }).every((key) => isSame(one[key], other[key]))
}

type Entry = Record<string, unknown> & { key: string | number }
const isEntryList = (value: unknown): value is Entry[] =>
  Array.isArray(value) && value.every((entry) => isPlain(entry) && 'key' in entry)

function keepEditedEntries(origin: Entry[], edited: Entry[], newer: Entry[]): Entry[] {
  const entryOf = (list: Entry[], wanted: Entry['key']) => list.find(({ key }) => key === wanted)
  const isBlank = (entry: Entry) => isSame(entry, { key: entry.key })
  // A new entry at the index of a missing one counts as the same entry with a new name.
  const now = newer.map((entry, place) => {
    const earlier = origin[place]
    if (!earlier || isBlank(earlier) || entryOf(origin, entry.key) || entryOf(newer, earlier.key))
      return entry
    return { ...entry, key: earlier.key }
  })
  const merged = [...edited, ...now].flatMap(
    ({ key }) => keepEdits(entryOf(origin, key), entryOf(edited, key), entryOf(now, key)) ?? [],
  )
  const keysOf = (list: Entry[]) => list.map(({ key }) => key)
  // An entry that was edited here and deleted on the other phone stays, as if it were new.
  const before = keysOf(origin).filter((key) => entryOf(now, key) || !entryOf(merged, key))
  return mergeOrder(before, keysOf(edited), keysOf(now)).flatMap((key) => entryOf(merged, key) ?? [])
}

/**
 * A three-way merge: `newer`, except for the fields in which `edited` differs from `origin`. An array is one field,
 * unless its entries have a `key`: these are merged one by one.
 */
export function keepEdits<T>(origin: T, edited: T, newer: T): T {
  if (isSame(origin, edited)) return copyOf(newer)
  if (isEntryList(origin) && isEntryList(edited) && isEntryList(newer))
    return keepEditedEntries(origin, edited, newer) as T
  if (!isPlain(origin) || !isPlain(edited) || !isPlain(newer)) return edited
  const keys = Object.keys({ ...edited, ...newer })
  return Object.fromEntries(keys.map((key) => [key, keepEdits(origin[key], edited[key], newer[key])])) as T
}

/** Keys for the entries of a list without ids, from their names. Equal names get a number. */
export function keysFor(names: string[]): string[] {
  const earlier = (name: string, place: number) => names.slice(0, place).filter((one) => one === name).length
  return names.map((name, place) => `${name} ${earlier(name, place)}`)
}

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
