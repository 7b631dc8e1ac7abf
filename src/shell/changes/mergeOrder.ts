type Key = string | number

/** The longest sequence of keys that are still in their old order. All others were moved. */
function keysInPlace(before: readonly Key[], after: readonly Key[]): Set<Key> {
  const places = new Map(before.map((key, place) => [key, place]))
  const placeOf = (key?: Key) => (key === undefined ? -1 : (places.get(key) ?? -1))
  let longest: Key[] = []
  const rows: Key[][] = []
  for (const key of after.filter((one) => places.has(one))) {
    const open = rows.filter((row) => placeOf(row.at(-1)) < placeOf(key))
    const row = [...open.reduce<Key[]>((best, one) => (one.length > best.length ? one : best), []), key]
    rows.push(row)
    if (row.length > longest.length) longest = row
  }
  return new Set(longest)
}

/** Inserts the keys that the list lacks, each after the key that precedes it in `order`. */
export function insertInOrder<K extends Key>(list: readonly K[], order: readonly K[]): K[] {
  const filled = [...list]
  let previous = -1
  for (const key of order) {
    if (!filled.includes(key)) filled.splice(previous + 1, 0, key)
    previous = filled.indexOf(key)
  }
  return filled
}

/**
 * For forms, which know only the old and the new list, but not which entry was moved, as `orderSaver` does. Applies the
 * moves, additions and deletions between `before` and `after` to the current list `now`, which the partner may have
 * changed on another phone. The partner's order and deletions are kept.
 */
export function mergeOrder<K extends Key>(before: readonly K[], after: readonly K[], now: readonly K[]): K[] {
  const inPlace = keysInPlace(before, after)
  const isNew = (key: K) => !before.includes(key)
  const unmoved = now.filter((key) => inPlace.has(key) || isNew(key))
  const endOfOld = after.reduce((end, key, place) => (isNew(key) ? end : place + 1), 0)
  const order = after.slice(0, endOfOld).filter((key) => isNew(key) || now.includes(key))
  // What was added at the end stays there, after the partner's additions.
  return [...new Set([...insertInOrder(unmoved, order), ...after.slice(endOfOld)])]
}
