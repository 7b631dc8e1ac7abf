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

/**
 * Applies the moves, additions and deletions between `before` and `after` to the current list `now`, which the
 * partner may have changed on another phone. The partner's order and deletions are kept.
 */
export function mergeOrder<K extends Key>(before: readonly K[], after: readonly K[], now: readonly K[]): K[] {
  const inPlace = keysInPlace(before, after)
  const isDeleted = (key: K) => before.includes(key) && !now.includes(key)
  const merged = now.filter((key) => inPlace.has(key) || !before.includes(key))
  const wasAddedAtEnd = (place: number) => after.slice(place).every((key) => !before.includes(key))
  let previous = -1
  after.forEach((key, place) => {
    if (isDeleted(key)) return
    if (!merged.includes(key)) merged.splice(wasAddedAtEnd(place) ? merged.length : previous + 1, 0, key)
    previous = merged.indexOf(key)
  })
  return merged
}
