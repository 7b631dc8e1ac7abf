import { changesFinished } from '../changes/finished'
import { NoAnswerError, statusOf } from '../failures'
import { RETRY_PAUSES } from './retryPauses'

const RETRY_TIMEOUT = 15_000

export interface LoadOptions {
  /** No retry starts later than this, in milliseconds after the first attempt. 0: a single attempt. */
  timeout?: number
  /** Whether the result is still awaited. */
  isNeeded?: () => boolean
}

/** Whether the next attempt may succeed: there was no response, or a server error (5xx). */
const mayPass = (error: unknown) => error instanceof NoAnswerError || (statusOf(error) ?? 0) >= 500

async function withRetries<Reply>(
  send: () => Promise<Reply>,
  { timeout = RETRY_TIMEOUT, isNeeded = () => true }: LoadOptions,
): Promise<Reply> {
  const deadline = Date.now() + timeout
  for (const pause of RETRY_PAUSES) {
    try {
      return await send()
    } catch (error) {
      if (!mayPass(error) || Date.now() + pause > deadline) throw error
      console.debug('retrying after', error)
      await new Promise((resolve) => setTimeout(resolve, pause))
      if (!isNeeded()) throw error
    }
  }
  return send()
}

/**
 * Sends the request of a load up to five times, unless the server refuses it, and once more if a change ended in the
 * meantime, because the response may lack that change. Throws the last error.
 */
export async function loadCurrent<Reply>(
  send: () => Promise<Reply>,
  options: LoadOptions = {},
): Promise<Reply> {
  let changesWhenSent: number
  let reply: Reply
  do {
    changesWhenSent = changesFinished()
    reply = await withRetries(send, options)
  } while (changesFinished() > changesWhenSent && (options.isNeeded?.() ?? true))
  return reply
}
