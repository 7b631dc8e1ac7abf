import { mergeOrder } from '../changes/mergeOrder'
import { copyOf, isPlain, isSame } from './values'

type Entry = Record<string, unknown> & { key: string | number }
export const isEntryList = (value: unknown): value is Entry[] =>
  Array.isArray(value) && value.every((entry) => isPlain(entry) && 'key' in entry)

function keepEditedEntries(origin: Entry[], edited: Entry[], newer: Entry[]): Entry[] {
  const entryOf = (list: Entry[], wanted: Entry['key']) => list.find(({ key }) => key === wanted)
  const isBlank = (entry: Entry) => isSame(entry, { key: entry.key })
  const typed = edited.filter((one) => !entryOf(newer, one.key) && !isSame(one, entryOf(origin, one.key)))
  const now = newer.map((entry, place) => {
    if (entryOf(origin, entry.key)) return entry
    // What was typed here gets another key when it is saved. The partner may also have added the same.
    const twin = typed.findIndex((one) => isSame({ ...one, key: entry.key }, entry))
    if (twin >= 0) return { ...entry, key: typed.splice(twin, 1)[0]!.key }
    // A new entry at the index of a missing one counts as the same entry with a new name.
    const earlier = origin[place]
    const isRenamed = earlier && !isBlank(earlier) && !entryOf(newer, earlier.key)
    return isRenamed ? { ...entry, key: earlier.key } : entry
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
