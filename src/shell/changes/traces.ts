import { statusOf, UnconfirmedError } from '../failures'
import { isSame, mapLeaves } from '../forms/values'
import { isRecord } from '../guards/shape'
import type { Trace } from './confirmed'
import { newSendKey } from './sendKey'

/** The service mixes numbers, flags and their texts: true, 1 and "1" say the same, as do false, "0", null and "". */
const plain = (value: unknown) =>
  mapLeaves(value, (leaf) => {
    if (leaf instanceof Blob) return leaf
    return leaf === '0' ? '' : String(leaf === true ? 1 : leaf || '').trim()
  })

/** A record may hold more than was sent: the service adds ids and names of its own. */
function holds(held: unknown, sent: unknown): boolean {
  if (Array.isArray(sent)) {
    return (
      Array.isArray(held) && held.length === sent.length && sent.every((entry, at) => holds(held[at], entry))
    )
  }
  if (!isRecord(sent) || sent instanceof Blob) return isSame(held ?? '', sent ?? '')
  return isRecord(held) && Object.entries(sent).every(([name, part]) => holds(held[name], part))
}

/**
 * For a plain save: the reloaded record holds every field as it was sent. A field that has changed into something
 * else tells nothing: the service may have written it its own way, or another page may have been quicker.
 */
export function holdsFields(reload: Trace['reload'], record: () => object | undefined, sent: object): Trace {
  const heldAs = (name: string) => plain((record() as Record<string, unknown> | undefined)?.[name])
  const fields = Object.entries(sent).map(([name, value]) => ({
    name,
    sent: plain(value),
    before: heldAs(name),
  }))
  return {
    reload,
    isMade() {
      const others = fields.filter(({ name, sent }) => !holds(heldAs(name), sent))
      if (others.length === 0) return true
      return others.some(({ name, before }) => isSame(heldAs(name), before)) ? false : undefined
    },
  }
}

/** For closing the account: the service then knows the session no more, whatever is asked. */
export function sessionHasEnded(load: Trace['reload']): Trace {
  let hasEnded = false
  async function reload(): Promise<void> {
    try {
      await load()
    } catch (error) {
      hasEnded = statusOf(error) === 401
      if (!hasEnded) throw error
    }
  }
  return { reload, isMade: () => hasEnded }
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
  /** For each addition in doubt, its key and the ids from before its first try. */
  const doubts = new Map<string, { send_key: string; before?: Set<Id> }>()
  const idsNow = () => entries() && new Set(entries()?.map(({ id }) => id))

  /** `key` is the same for every try at the same addition; `isAmong` finds it in what has come since the first. */
  return (key: string, isAmong: (newEntries: Entry[]) => boolean | undefined) => {
    const addition = doubts.get(key) ?? { send_key: newSendKey(), before: idsNow() }
    const { send_key, before } = addition

    function isMade(): boolean | undefined {
      // Without a list from before, a namesake would pass for the new entry.
      if (!before) return undefined
      const isThere = isAmong((entries() ?? []).filter(({ id }) => !before.has(id)))
      if (isThere) doubts.delete(key)
      return isThere
    }

    return {
      /** Sent along, it keeps the browser from adding twice when it sends the request again by itself. */
      send_key,
      isMade,
      reload() {
        doubts.set(key, addition)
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
