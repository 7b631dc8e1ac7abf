import { whenOnline } from '@/platform/network'
import { isSurelyRefused, mayStillBeMade, UnconfirmedError } from '../failures'
import { isRecord } from '../guards/shape'
import { withTimeout } from '../guards/withTimeout'
import { pageSession } from '../session/session'
import { arrivesSoon } from './arrivesSoon'
import { noteTimeout } from './finished'
import { whileRunning } from './running'

/** How to find out from the reloaded record whether a change was made, in case its response gets lost. */
export interface Trace {
  /** Reloads the record. */
  reload: () => Promise<unknown>
  /**
   * Whether the reloaded record contains the change; `undefined` if it cannot tell, as with a password. `failure` is
   * the error of the request.
   */
  isMade: (failure?: unknown) => boolean | undefined
  /**
   * Called before sending: whether an earlier attempt with an unknown outcome has succeeded after all. Throws if the
   * record cannot be loaded.
   */
  wasMade?: () => Promise<boolean>
  /** Called after a successful response: from then on, an equal addition is another one. */
  close?: () => void
  /**
   * The server refuses this change when it is repeated, as with a deletion. After a refusal, the record then tells, too:
   * an earlier attempt, the browser or the partner may have made the change.
   */
  isRefusedIfRepeated?: boolean
  /** Sent with an addition, so that nothing is added twice if the browser repeats the request by itself. */
  send_key?: string
}

/** For changes that no record shows, such as a sent e-mail: a lost response leaves the outcome unknown. */
export const CANNOT_TELL: Trace = { reload: async () => undefined, isMade: () => undefined }

/**
 * For changes that the couple does not notice: analytics reports, dismissed hints, a photo that only a later save
 * puts to use.
 */
export const NO_TRACE = 'no trace'

/** Every change states what to do if its response gets lost. */
export type IfLost = Trace | typeof NO_TRACE

/** Adds the key of an addition to the body, unless the body has a key already. */
export function withSendKey<Body>(body: Body, ifLost: IfLost): Body {
  const key = ifLost === NO_TRACE ? undefined : ifLost.send_key
  if (!key) return body
  if (body instanceof FormData || body instanceof URLSearchParams) {
    if (!body.has('send_key')) body.set('send_key', key)
    return body
  }
  return isRecord(body) ? { send_key: key, ...body } : body
}

const OFFLINE_TIMEOUT = 60_000

/**
 * A phone that goes offline is the usual reason for a lost response. The app is covered until it is online again, so
 * nobody waits for a message meanwhile, and the record can still be reloaded.
 */
async function canReload({ reload }: Trace): Promise<boolean> {
  if (pageSession.isApp) await withTimeout(whenOnline(), OFFLINE_TIMEOUT)
  return arrivesSoon(reload())
}

function isKnownMade(error: unknown, { isMade }: Trace): boolean | undefined {
  const isThere = isMade(error)
  return isThere || !mayStillBeMade(error) ? isThere : undefined
}

const unconfirmed = (error: unknown, ifLost: Trace) =>
  new UnconfirmedError(error, async () => {
    await ifLost.reload()
    return isKnownMade(error, ifLost)
  })

/** Whether an earlier attempt at the change has succeeded after all. */
export async function wasMadeBefore(ifLost: Trace): Promise<boolean> {
  try {
    return (await ifLost.wasMade?.()) ?? false
  } catch (error) {
    throw unconfirmed(error, ifLost)
  }
}

/**
 * Sends a change and finds out whether it was made. After a timeout, a server error or a malformed response it
 * reloads the record: if that contains the change, it resolves with `undefined`; if not, it throws the original
 * error; if it cannot tell, as after a timeout, an `UnconfirmedError`. `whenKnown` follows that up.
 */
export const confirmed = <Reply>(send: () => Promise<Reply>, ifLost: IfLost): Promise<Reply | undefined> =>
  whileRunning(() => (ifLost === NO_TRACE ? send() : sendAndConfirm(send, ifLost)))

async function sendAndConfirm<Reply>(send: () => Promise<Reply>, ifLost: Trace): Promise<Reply | undefined> {
  if (await wasMadeBefore(ifLost)) return undefined
  try {
    const reply = await send()
    ifLost.close?.()
    return reply
  } catch (error) {
    if (mayStillBeMade(error)) noteTimeout()
    const isRefused = isSurelyRefused(error)
    if (isRefused && !ifLost.isRefusedIfRepeated) throw error
    if (!(await canReload(ifLost))) throw isRefused ? error : unconfirmed(error, ifLost)
    const isMade = isKnownMade(error, ifLost)
    if (isMade === undefined && !isRefused) throw new UnconfirmedError(error)
    if (!isMade) throw error
    return undefined
  }
}
