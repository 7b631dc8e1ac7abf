import { RefusedError, statusOf } from '../failures'
import { isSame, plain } from '../forms/values'
import { isRecord } from '../guards/shape'
import { whileEndIsExpected } from '../session/endedSession'
import type { Trace } from './confirmed'
import { openAttempts } from './openAttempts'
import { newSendKey } from './sendKey'

/** The record may contain more than was sent, such as ids that the server adds. */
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
 * For a plain save, which was made if the reloaded record has every field as it was sent. A field with a third value
 * proves nothing: the server may store it in another form, or another page may have changed it.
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

/** For closing the account: the server then rejects the session with a 401. */
export function sessionHasEnded(load: Trace['reload']): Trace {
  let hasEnded = false
  async function reload(): Promise<void> {
    try {
      await whileEndIsExpected(load)
    } catch (error) {
      hasEnded = statusOf(error) === 401
      if (!hasEnded) throw error
    }
  }
  return { reload, isMade: () => hasEnded }
}

type Id = number | string

/**
 * For additions, which a second request would add again. Each list has one `additionsTo`. It remembers the attempts
 * with an unknown outcome; the next attempt at the same addition reloads the list before it sends anything.
 */
export function additionsTo<Entry extends { id: Id }>(
  reload: Trace['reload'],
  /** The loaded list; `undefined` if it was never loaded. */
  entries: () => readonly Entry[] | undefined,
) {
  const idsNow = () => entries() && new Set(entries()?.map(({ id }) => String(id)))
  const doubts = openAttempts(() => ({ send_key: newSendKey(), before: idsNow() }))

  /**
   * `key` identifies the addition in every attempt. `isAmong` looks for it among the entries that the loaded list did
   * not have at the first attempt. The partner may have added some of these: if `isAmong` cannot tell them apart, reload
   * the list before the first attempt.
   */
  return (key: string, isAmong: (newEntries: Entry[]) => boolean | undefined) => {
    const isFirst = !doubts.has(key)
    const addition = doubts.noteOf(key)
    const { send_key, before } = addition
    const close = () => doubts.close(key)

    function isMade(failure?: unknown): boolean | undefined {
      // Without the earlier list, an older entry with the same name would pass for the new one.
      if (!before) return undefined
      const isThere = isAmong((entries() ?? []).filter(({ id }) => !before.has(String(id))))
      // After an error response, the server is no longer at work, unless it is on an earlier attempt.
      if (isThere || (isThere === false && isFirst && failure instanceof RefusedError)) close()
      return isThere
    }

    return {
      send_key,
      isMade,
      reload() {
        doubts.keep(key, addition)
        return reload()
      },
      async wasMade() {
        if (!doubts.has(key)) return false
        await reload()
        return isMade() ?? false
      },
      close,
    }
  }
}
