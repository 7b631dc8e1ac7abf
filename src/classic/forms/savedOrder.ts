import { newestInTurn } from '@/shell/changes/newestInTurn'

type Key = number | string

/** The changes of a list since it was last loaded. */
export interface Arrangement<K extends Key> {
  /** The displayed list. */
  keys: K[]
  /** The unsaved moves, with the number of the last one. */
  moved: Map<K, number>
  removed: Set<K>
}

export const arrangementOf = <K extends Key>(keys: K[]): Arrangement<K> => ({
  keys,
  moved: new Map(),
  removed: new Set(),
})

/** Records another move. */
export function withMove<K extends Key>(arrangement: Arrangement<K>, key: K, keys: K[]): Arrangement<K> {
  arrangement.moved.set(key, Math.max(0, ...arrangement.moved.values()) + 1)
  return { ...arrangement, keys }
}

/** Applies the moves to the current list: each entry is placed after the nearest previous entry that still exists. */
function arranged<K extends Key>(now: K[], { keys, moved, removed }: Arrangement<K>): K[] {
  const list = now.filter((key) => !moved.has(key) && !removed.has(key))
  for (const [place, key] of keys.entries()) {
    if (!moved.has(key) || !now.includes(key)) continue
    const above = keys
      .slice(0, place)
      .filter((other) => list.includes(other))
      .at(-1)
    list.splice(above === undefined ? 0 : list.indexOf(above) + 1, 0, key)
  }
  return list
}

/**
 * Saves the order of a list that the partner can sort on another phone, too. The list is reloaded first, and only what
 * was moved here is moved there.
 */
export const orderSaver = <K extends Key>(
  reload: () => Promise<unknown>,
  keysNow: () => K[],
  send: (keys: K[]) => Promise<unknown>,
) =>
  newestInTurn(async (arrangement: Arrangement<K>) => {
    await reload()
    const sent = new Map(arrangement.moved)
    await send(arranged(keysNow(), arrangement))
    for (const [key, move] of sent) if (arrangement.moved.get(key) === move) arrangement.moved.delete(key)
  })
