import { isSurelyRefused, UnconfirmedError } from '../failures'
import { isRecord } from '../guards/shape'
import { arrivesSoon } from './arrivesSoon'

/** How a change can be recognised in the record that it belongs to, for the case that its response gets lost. */
export interface Trace {
  /** Loads that record anew. */
  reload: () => Promise<unknown>
  /**
   * Whether the reloaded record holds the change; `undefined` where it cannot tell, as with a password. What the
   * sending failed with is given too.
   */
  isMade: (failure?: unknown) => boolean | undefined
  /** Asked before sending: whether an earlier try, whose outcome stayed unknown, was made after all. */
  wasMade?: () => Promise<boolean>
  /** Goes along with an addition, so that the browser adds nothing twice when it repeats the request by itself. */
  send_key?: string
}

/** For what no record shows, such as an e-mail that went out: a lost response leaves the outcome unknown. */
export const CANNOT_TELL: Trace = { reload: async () => undefined, isMade: () => undefined }

/**
 * For what changes nothing that the couple knows of: reports to analytics services, dismissed hints, a photo that
 * only a later save puts in its place.
 */
export const NO_TRACE = 'no trace'

/** Every change says what stands for its response, should that get lost. */
export type IfLost = Trace | typeof NO_TRACE

/** The body of a change, with the key of an addition in it. A key that the body has already stays. */
export function withSendKey<Body>(body: Body, ifLost: IfLost): Body {
  const key = ifLost === NO_TRACE ? undefined : ifLost.send_key
  if (!key) return body
  if (body instanceof FormData || body instanceof URLSearchParams) {
    if (!body.has('send_key')) body.set('send_key', key)
    return body
  }
  return isRecord(body) ? { send_key: key, ...body } : body
}

/**
 * Sends a change and ends with what has become of it: made, refused (the usual error), or unknown
 * (`UnconfirmedError`). After no response, a fault of the service or a malformed reply the reloaded record decides.
 * A change that was made although its response got lost gives `undefined`; the record already holds it then.
 */
export async function confirmed<Reply>(
  send: () => Promise<Reply>,
  ifLost: IfLost,
): Promise<Reply | undefined> {
  if (ifLost === NO_TRACE) return send()
  if (await ifLost.wasMade?.()) return undefined
  try {
    return await send()
  } catch (error) {
    if (isSurelyRefused(error)) throw error
    const isMade = (await arrivesSoon(ifLost.reload())) ? ifLost.isMade(error) : undefined
    if (isMade === undefined) throw new UnconfirmedError(error)
    if (!isMade) throw error
    return undefined
  }
}
