import { RefusedError } from '../failures'
import { onceMade } from './onceMade'

/**
 * Remembers the attempts at changes that are not known to be made. Every attempt at the same change gets what the first
 * one has noted, such as its idempotency key, so that the server does not carry it out twice:
 *
 *     const attempts = openAttempts(newSendKey)
 *     await attempts.run(message, (send_key) => send({ ...message, send_key }))
 */
export function openAttempts<Note>(firstNote: () => Note) {
  const notes = new Map<string, Note>()
  const has = (change: unknown) => notes.has(JSON.stringify(change))
  const noteOf = (change: unknown) => notes.get(JSON.stringify(change)) ?? firstNote()
  const keep = (change: unknown, note: Note) => void notes.set(JSON.stringify(change), note)
  const close = (change: unknown) => void notes.delete(JSON.stringify(change))

  /**
   * The attempt stays open until the change is known to be made. An error response ends it, too: the server is no longer
   * at work, unless it is on an earlier attempt.
   */
  async function run<Result>(change: unknown, send: (note: Note) => Promise<Result>): Promise<Result> {
    const isFirst = !has(change)
    const note = noteOf(change)
    keep(change, note)
    try {
      return await onceMade(send(note), () => close(change))
    } catch (error) {
      if (isFirst && error instanceof RefusedError) close(change)
      throw error
    }
  }

  return { has, noteOf, keep, close, run }
}
