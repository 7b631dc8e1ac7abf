/**
 * An idempotency key, sent as `send_key` with a change that moves money or reaches other people. The server carries
 * out each key once and repeats the first response, since a browser may send a request twice by itself. Every attempt
 * at the same change uses the same key until its outcome is known.
 */
export const newSendKey = () => crypto.getRandomValues(new Uint32Array(4)).join('-')
