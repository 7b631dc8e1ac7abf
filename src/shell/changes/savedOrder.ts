import { shallowReactive } from 'vue'
import { insertInOrder } from './mergeOrder'
import { savedTogether } from './savedTogether'
import { takingTurns } from './takingTurns'

type Key = number | string

/**
 * The unsaved moves in a list that the partner can sort on another phone, too. Only the entries that were moved here
 * change their place there.
 */
export function listMoves<K extends Key>() {
  const moved = shallowReactive(new Map<K, number>())
  const removed = new Set<K>()
  let shown: readonly K[] = []
  let count = 0

  return {
    /** `order` is the whole list after the move. */
    add(key: K, order: readonly K[]): void {
      shown = order
      moved.set(key, ++count)
    },
    /** Leaves out an entry whose deletion is still being saved. */
    leaveOut: (key: K) => void removed.add(key),
    clear: () => moved.clear(),
    applyTo(now: readonly K[]): K[] {
      const left = now.filter((key) => !removed.has(key))
      const unmoved = left.filter((key) => !moved.has(key))
      return insertInOrder(
        unmoved,
        shown.filter((key) => left.includes(key)),
      )
    },
    /** Call it when the moves are sent, and the returned function once they are saved. Later moves stay unsaved. */
    send(): () => void {
      const sent = new Map(moved)
      return () => {
        for (const [key, move] of sent) if (moved.get(key) === move) moved.delete(key)
      }
    },
  }
}

/**
 * Saves the order of a list after each move. The list is reloaded first. Returns a function that creates the moves of
 * one screen.
 */
export function orderSaver<K extends Key>(
  reload: () => Promise<unknown>,
  keysNow: () => K[],
  send: (keys: K[]) => Promise<unknown>,
) {
  const inTurn = takingTurns()

  return () => {
    const moves = listMoves<K>()
    const save = savedTogether(async (take) => {
      await reload()
      take()
      const settle = moves.send()
      await send(moves.applyTo(keysNow()))
      settle()
    }, inTurn)
    return { ...moves, save }
  }
}
