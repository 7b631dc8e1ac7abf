type Key = string | number

/** The longest row of keys that still stand in their old order. All others have been moved. */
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
 * Applies what was moved, added and removed between `before` and `after` to the list as it is `now`. Everything else
 * stays as the partner has left it on another phone: in that order, and what was deleted there is gone.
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
