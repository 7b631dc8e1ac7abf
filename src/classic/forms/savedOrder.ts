import { insertInOrder } from '@/shell/changes/mergeOrder'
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

/** Applies the moves to the current list. */
function arranged<K extends Key>(now: K[], { keys, moved, removed }: Arrangement<K>): K[] {
  const isLeft = (key: K) => now.includes(key) && !removed.has(key)
  const unmoved = now.filter((key) => isLeft(key) && !moved.has(key))
  return insertInOrder(unmoved, keys.filter(isLeft))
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
