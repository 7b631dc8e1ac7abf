import { UnconfirmedError } from '../failures'
import { isSame, mapLeaves } from '../forms/values'
import type { Trace } from './confirmed'

/** The service mixes numbers, flags and their texts: true, 1 and "1" say the same, as do null and "". */
const plain = (value: unknown) =>
  mapLeaves(value, (leaf) => (leaf instanceof Blob ? leaf : String(leaf === true ? 1 : leaf || '').trim()))

/** For a plain save: the reloaded record holds every field as it was sent. */
export function holdsFields(reload: Trace['reload'], record: () => object, sent: object): Trace {
  const isHeld = ([name, value]: [string, unknown]) =>
    isSame(plain(value), plain((record() as Record<string, unknown>)[name]))
  return { reload, isMade: () => Object.entries(sent).every(isHeld) }
}

type Id = number | string

/**
 * For additions, which the service would make again if asked again. Each list keeps one `additionsTo`, which
 * remembers the tries whose outcome stayed unknown: the next try at the same addition looks before it sends.
 */
export function additionsTo<Entry extends { id: Id }>(
  reload: Trace['reload'],
  /** What is loaded now; `undefined` as long as the list was never loaded. */
  entries: () => readonly Entry[] | undefined,
) {
  /** For each addition in doubt, the ids from before its first try. */
  const doubts = new Map<string, Set<Id> | undefined>()
  const idsNow = () => entries() && new Set(entries()?.map(({ id }) => id))

  /** `key` is the same for every try at the same addition; `isAmong` finds it in what has come since the first. */
  return (key: string, isAmong: (newEntries: Entry[]) => boolean): Trace => {
    const before = doubts.has(key) ? doubts.get(key) : idsNow()

    function isMade(): boolean | undefined {
      // Without a list from before, a namesake would pass for the new entry.
      if (!before) return undefined
      const isThere = isAmong((entries() ?? []).filter(({ id }) => !before.has(id)))
      if (isThere) doubts.delete(key)
      return isThere
    }

    return {
      isMade,
      reload() {
        doubts.set(key, before)
        return reload()
      },
      async wasMade() {
        if (!doubts.has(key)) return false
        await reload().catch((error: unknown) => {
          throw new UnconfirmedError(error)
        })
        return isMade() ?? false
      },
    }
  }
}
