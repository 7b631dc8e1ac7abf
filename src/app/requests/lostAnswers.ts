import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { isSurelyRefused } from '@/shell/failures'
import type { Resource } from './useResource'

/** For a change's `catch`: a failure that leaves it open is passed on unless the module, loaded anew, shows it made. */
export const unlessMade =
  (module: { load: () => Promise<unknown> }, isMade: () => boolean) =>
  async (error: unknown): Promise<void> => {
    if (isSurelyRefused(error) || !(await arrivesSoon(module.load())) || !isMade()) throw error
  }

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

  const isThere = ({ isAmong }: Addition<Entry>, before: Set<number>) =>
    isAmong(entries().filter(({ id }) => !before.has(id)))

  async function send(addition: Addition<Entry>): Promise<void> {
    // Without a list from before, a namesake would pass for the new entry.
    const before = list._ts.value > 0 && new Set(entries().map(({ id }) => id))
    try {
      await addition.send()
    } catch (error) {
      if (!before || isSurelyRefused(error)) throw error
      doubts.set(addition.key, before)
      await unlessMade(list, () => isThere(addition, before))(error)
    }
  }

  return async (addition: Addition<Entry>): Promise<true> => {
    const before = doubts.get(addition.key)
    if (before) await list.load()
    if (!before || !isThere(addition, before)) await send(addition)
    doubts.delete(addition.key)
    return true
  }
}
