/**
 * An idempotency key, sent as `send_key` with a change that moves money or reaches other people. The server carries
 * out each key once and repeats the first response, since a browser may send a request twice by itself. Every attempt
 * at the same change uses the same key until its outcome is known.
 */
export const newSendKey = () => crypto.getRandomValues(new Uint32Array(4)).join('-')

/**
 * Whether a reloaded list has the entry that was sent with the key; `undefined` if it cannot tell, because the server
 * returns no keys.
 */
export function hasSendKey(
  entries: readonly { send_key?: string | null }[],
  key: string,
): boolean | undefined {
  if (entries.some(({ send_key }) => send_key === key)) return true
  return entries.every(({ send_key }) => send_key !== undefined) ? false : undefined
}
