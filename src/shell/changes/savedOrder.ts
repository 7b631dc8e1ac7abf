import { shallowReactive } from 'vue'
import { savedTogether } from './savedTogether'
import { takingTurns } from './takingTurns'

type Key = number | string

/**
 * The unsaved moves in a list that the partner can sort on another phone, too. Only the entries that were moved here
 * change their place there, and only as far as needed to be past the same entries as here.
 */
export function listMoves<K extends Key>() {
  /** The moved entries, and which others each has passed. */
  const moves = shallowReactive(new Map<K, Set<K>>())
  const removed = new Set<K>()
  let shown: readonly K[] = []

  function applyTo(now: readonly K[]): K[] {
    const left = now.filter((key) => !removed.has(key))
    const unmoved = left.filter((key) => !moves.has(key))
    /** The number of unmoved entries above a moved one. */
    function placeOf(key: K): number {
      const isAbove = (other: K) => shown.indexOf(other) < shown.indexOf(key)
      const passed = [...moves.get(key)!].filter((other) => unmoved.includes(other))
      const before = left.slice(0, left.indexOf(key)).filter((other) => !moves.has(other)).length
      const above = passed.filter(isAbove).map((other) => unmoved.indexOf(other) + 1)
      const below = passed.filter((other) => !isAbove(other)).map((other) => unmoved.indexOf(other))
      return Math.min(Math.max(before, ...above), ...below)
    }
    const moved = shown.filter((key) => moves.has(key) && left.includes(key))
    const placed = moved.map((key) => ({ key, place: placeOf(key) })).reverse()
    const list = [...unmoved]
    // The lowest come first, so that the places of the others stay valid.
    for (const { key, place } of placed.sort((one, other) => other.place - one.place)) {
      list.splice(place, 0, key)
    }
    return list
  }

  return {
    /** `order` is the whole list after the move, `from` the index that the entry had before. */
    add(key: K, from: number, order: readonly K[]): void {
      const to = order.indexOf(key)
      const passed = from < to ? order.slice(from, to) : order.slice(to + 1, from + 1)
      shown = order
      moves.set(key, new Set([...(moves.get(key) ?? []), ...passed]))
    },
    /** Leaves out an entry whose deletion is still being saved. */
    leaveOut: (key: K) => void removed.add(key),
    clear: () => moves.clear(),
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
