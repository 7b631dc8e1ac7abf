import { isSurelyRefused } from '@/shell/failures'
import type { Resource } from './useResource'

/** How long a failure waits for the look at the list before it is told. */
const PATIENCE = 4000

interface Addition<Entry> {
  /** The same for every try at the same addition. */
  key: string
  send: () => Promise<unknown>
  /** Whether it is among the entries that have come since its first try. */
  isAmong: (newEntries: Entry[]) => boolean
}

/**
 * For additions that the service would make again if asked again. When an answer is lost the list tells whether the
 * addition was made; if the list cannot be had either, the next try looks at it before it sends.
 */
export function addingOnce<Entry extends { id: number }>(list: Resource, entries: () => Entry[]) {
  /** For each addition that may have been made, the ids from before it. */
  const doubts = new Map<string, Set<number>>()

  async function wasMade({ isAmong }: Addition<Entry>, before: Set<number>): Promise<boolean> {
    await list.load()
    return isAmong(entries().filter(({ id }) => !before.has(id)))
  }

  function turnsOutMade(addition: Addition<Entry>, before: Set<number>): Promise<boolean> {
    return new Promise((resolve) => {
      const timer = setTimeout(resolve, PATIENCE, false)
      void wasMade(addition, before)
        .then(resolve, () => resolve(false))
        .finally(() => clearTimeout(timer))
    })
  }

  async function send(addition: Addition<Entry>): Promise<void> {
    // Without a list from before, a namesake would pass for the new entry.
    const before = list._ts.value > 0 && new Set(entries().map(({ id }) => id))
    try {
      await addition.send()
    } catch (error) {
      if (!before || isSurelyRefused(error)) throw error
      doubts.set(addition.key, before)
      if (!(await turnsOutMade(addition, before))) throw error
    }
  }

  return async (addition: Addition<Entry>): Promise<true> => {
    const before = doubts.get(addition.key)
    if (!before || !(await wasMade(addition, before))) await send(addition)
    doubts.delete(addition.key)
    return true
  }
}
