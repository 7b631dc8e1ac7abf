/**
 * For the `send_key` in the body of a change that moves money or reaches other people. The service carries each key
 * out once and answers a repeated one as it did the first: the browser may send a request twice by itself. Every try
 * at the same change keeps its key until it is known what became of it.
 */
export const newSendKey = () => crypto.getRandomValues(new Uint32Array(4)).join('-')
