import { hasError } from '@/shell/failures'
import { isRecord } from '@/shell/guards/shape'
import { safeAddress } from '@/shell/webAddress'
import { ask, askForData } from '../../requests/changes'

const FIRST_DELAY = 1_000
const LAST_DELAY = 16_000

export type RedemptionEnd = 'paid' | 'failed' | 'processing'

export function endOfStatus(status: unknown): RedemptionEnd {
  if (status === 'PROCESSED') return 'paid'
  return status === 'FAILED' || status === 'REFUNDED' ? 'failed' : 'processing'
}

export async function askForStatus(id: number): Promise<RedemptionEnd> {
  const reply = await ask(`/users/resources/item-redemptions/${id}`)
  const redemption = isRecord(reply) && !hasError(reply) && isRecord(reply.data) && reply.data.item_redemption
  return endOfStatus(isRecord(redemption) && redemption.status)
}

function pause(delay: number, signal: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(end, delay)
    function end() {
      clearTimeout(timer)
      signal.removeEventListener('abort', end)
      resolve()
    }
    signal.addEventListener('abort', end)
  })
}

/**
 * Polls after about 0, 1, 3, 7 and 15 seconds, until `signal` aborts. Only an error of the first request is thrown.
 */
export async function checkRedemptionStatus(id: number, signal: AbortSignal): Promise<RedemptionEnd> {
  for (let delay = FIRST_DELAY; !signal.aborted; delay *= 2) {
    const end = await askForStatus(id).catch(() => undefined)
    if (end === 'paid' || end === 'failed') return end
    if (signal.aborted || delay >= LAST_DELAY || (!end && delay > FIRST_DELAY)) break
    await pause(delay, signal)
  }
  return 'processing'
}

/** The URL for registering a prepaid card; `undefined` until the card is ready. */
export async function lookUpCard(id: number): Promise<string | undefined> {
  const { certificate_link: link } = await askForData(`/users/redemptions/lookup/${id}`)
  return safeAddress(link)
}
