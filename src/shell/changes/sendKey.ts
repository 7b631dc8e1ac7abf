/**
 * An idempotency key, sent as `send_key` with a change that moves money or reaches other people. The server carries
 * out each key once and repeats the first response, since a browser may send a request twice by itself. Every attempt
 * at the same change uses the same key until its outcome is known.
 */
export const newSendKey = () => crypto.getRandomValues(new Uint32Array(4)).join('-')

interface Entry {
  id: number | string
  send_key?: string | null
}

/** What identifies a sent entry in the reloaded list. */
export interface SentMark {
  send_key: string
  /** The newest id before the first attempt; missing if the list could not be loaded. */
  after?: number
}

export const newestId = (entries: readonly Entry[]) => Math.max(0, ...entries.map(({ id }) => Number(id)))

/** Not every server knows these keys. One that does returns them with the entries. */
export const returnsKeys = (entries: readonly Entry[]) => entries.some(({ send_key }) => send_key)

/**
 * Finds a sent entry in the reloaded list: `false` if it is not there, `undefined` if the list cannot tell. Without keys,
 * it is the first new entry with the same content.
 */
export function findSent<Sent extends Entry>(
  entries: readonly Sent[],
  { send_key, after }: SentMark,
  isSame: (entry: Sent) => boolean,
): Sent | false | undefined {
  if (returnsKeys(entries)) return entries.find((entry) => entry.send_key === send_key) ?? false
  if (after === undefined) return undefined
  const added = entries.filter(({ id }) => Number(id) > after)
  const [first] = added.filter(isSame).sort((one, other) => Number(one.id) - Number(other.id))
  // The server may have stored the content in another form.
  return first ?? (added.length > 0 ? undefined : false)
}
