import { mergeOrder } from '../changes/mergeOrder'
import { copyOf, isPlain, isSame, trimmed } from './values'

/**
 * Called for an edit that replaces a newer value. Returns whether to take note of the replacement: `base` then keeps the
 * old value.
 */
type OnReplaced = (path: string, newer: unknown) => boolean

interface Merged<T> {
  /** `newer`, except for the fields in which `edited` differs from `base`. */
  values: T
  /** What to compare with in the next merge: `newer`, except where an edit replaces it. */
  base: T
}

type Entry = Record<string, unknown> & { key: string | number }
const isEntryList = (value: unknown): value is Entry[] =>
  Array.isArray(value) && value.every((entry) => isPlain(entry) && 'key' in entry)

function mergeEntries(
  base: Entry[],
  edited: Entry[],
  newer: Entry[],
  onReplaced: OnReplaced,
  path: string,
): Merged<Entry[]> {
  const entryOf = (list: Entry[], wanted: Entry['key']) => list.find(({ key }) => key === wanted)
  const isBlank = (entry: Entry) => isSame(entry, { key: entry.key })
  const typed = edited.filter((one) => !entryOf(newer, one.key) && !isSame(one, entryOf(base, one.key)))
  const now = newer.map((entry, place) => {
    if (entryOf(base, entry.key)) return entry
    // What was typed here gets another key when it is saved. The partner may also have added the same.
    const twin = typed.findIndex((one) => isSame({ ...one, key: entry.key }, entry))
    if (twin >= 0) return { ...entry, key: typed.splice(twin, 1)[0]!.key }
    // A new entry at the index of a missing one counts as the same entry with a new name.
    const earlier = base[place]
    const isRenamed = earlier && !isBlank(earlier) && !entryOf(newer, earlier.key)
    return isRenamed ? { ...entry, key: earlier.key } : entry
  })
  const keysOf = (list: Entry[]) => list.map(({ key }) => key)
  const merged = new Map(
    [...new Set(keysOf([...edited, ...now]))].map((key) => {
      const place = edited.findIndex((one) => one.key === key)
      const versions = [entryOf(base, key), edited[place], entryOf(now, key)] as const
      return [key, mergeEdits<Entry | undefined>(...versions, onReplaced, `${path}.${place}`)]
    }),
  )
  // An entry that was edited here and deleted on the other phone stays, as if it were new.
  const before = keysOf(base).filter((key) => entryOf(now, key) || !merged.get(key)?.values)
  return {
    values: mergeOrder(before, keysOf(edited), keysOf(now)).flatMap((key) => merged.get(key)?.values ?? []),
    base: now.flatMap(({ key }) => merged.get(key)?.base ?? []),
  }
}

/**
 * A three-way merge of what both partners have changed since `base`. An array is one field, unless its entries have a
 * `key`: these are merged one by one.
 */
export function mergeEdits<T>(
  base: T,
  edited: T,
  newer: T,
  onReplaced: OnReplaced = () => true,
  path = '',
): Merged<T> {
  if (isSame(base, edited)) return { values: copyOf(newer), base: copyOf(newer) }
  if (isEntryList(base) && isEntryList(edited) && isEntryList(newer))
    return mergeEntries(base, edited, newer, onReplaced, path) as Merged<T>
  if (!isPlain(base) || !isPlain(edited) || !isPlain(newer)) {
    const isEqual = (one: T, other: T) => isSame(trimmed(one), trimmed(other))
    if (isEqual(newer, base) || isEqual(newer, edited)) return { values: edited, base: newer }
    // Phones add a space after a suggested word, which is no edit.
    if (isEqual(edited, base)) return { values: newer, base: newer }
    return { values: edited, base: onReplaced(path, newer) ? base : newer }
  }
  const fields = Object.keys({ ...edited, ...newer }).map((name) => {
    const inside = path ? `${path}.${name}` : name
    return [name, mergeEdits(base[name], edited[name], newer[name], onReplaced, inside)] as const
  })
  return {
    values: Object.fromEntries(fields.map(([name, { values }]) => [name, values])) as T,
    base: Object.fromEntries(fields.map(([name, { base }]) => [name, base])) as T,
  }
}

/** The same, if only the merged values are needed. */
export const keepEdits = <T>(base: T, edited: T, newer: T): T => mergeEdits(base, edited, newer).values

/** Keys for the entries of a list without ids, from their names. Equal names get a number. */
export function keysFor(names: string[]): string[] {
  const earlier = (name: string, place: number) => names.slice(0, place).filter((one) => one === name).length
  return names.map((name, place) => `${name} ${earlier(name, place)}`)
}
