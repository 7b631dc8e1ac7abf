import { shallowReactive, shallowRef } from 'vue'
import { insertInOrder } from './mergeOrder'
import { savedTogether } from './savedTogether'
import { takingTurns } from './takingTurns'

type Key = number | string

/**
 * The unsaved moves in a list that the partner can sort on another phone, too. Only the entries that were moved here
 * change their place there: each follows the same entry as here.
 */
export function listMoves<K extends Key>() {
  const moved = shallowReactive(new Set<K>())
  const removed = new Set<K>()
  const shown = shallowRef<readonly K[]>([])

  function applyTo(now: readonly K[]): K[] {
    const left = now.filter((key) => !removed.has(key))
    const unmoved = left.filter((key) => !moved.has(key))
    return insertInOrder(
      unmoved,
      shown.value.filter((key) => left.includes(key)),
    )
  }

  return {
    /** `order` is the whole list after the move. */
    add(key: K, order: readonly K[]): void {
      shown.value = order
      moved.add(key)
    },
    /** Leaves out an entry whose deletion is still being saved. */
    leaveOut: (key: K) => void removed.add(key),
    clear: () => moved.clear(),
    applyTo,
    isIn(now: readonly K[]): boolean {
      const order = applyTo(now)
      return String(order) === String(now.filter((key) => order.includes(key)))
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
    let sendsLeft = 0

    async function sendMoves(): Promise<void> {
      if (moves.isIn(keysNow())) return moves.clear()
      await send(moves.applyTo(keysNow()))
      sendsLeft--
      if (sendsLeft) void lookAgain()
      else moves.clear()
    }

    const saveRest = savedTogether(reload, sendMoves, inTurn)

    /**
     * If both partners save in the same moment, the later order lacks the other one's move, which is sent once more.
     * Moves made meanwhile are saved with it.
     */
    async function lookAgain(): Promise<void> {
      try {
        await saveRest()
      } catch (error) {
        console.debug('The order was saved, but not looked at again:', error)
        if (sendsLeft < 2) moves.clear()
      }
    }

    function save(): Promise<void> {
      sendsLeft = 2
      return saveRest()
    }

    return { ...moves, save }
  }
}
