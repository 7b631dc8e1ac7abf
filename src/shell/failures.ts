import { NOT_CONFIRMED, STANDARD_ERROR } from '@/ui/status/failureTexts'
import { isRecord } from './guards/shape'

/**
 * A request fails in one of three ways: `NoAnswerError`, `RefusedError`, or the `WrongAnswerError` of a check.
 * Only a refusal says that a change was not made; after the others `confirmed` finds out.
 */

/** The time ran out, the connection was lost or a gateway gave up: the service may have acted all the same. */
export class NoAnswerError extends Error {
  override name = 'NoAnswerError'

  constructor(
    message = 'The service has not answered',
    /** The gateway's status, if it was one that gave up. */
    readonly status?: number,
  ) {
    super(message)
  }
}

/** The service has answered, and the answer is no. Without a status where the no stands in a successful reply. */
export class RefusedError extends Error {
  override name = 'RefusedError'

  constructor(
    readonly reply: unknown,
    readonly status?: number,
    message = 'The service has refused',
  ) {
    super(message)
  }
}

/** A change whose response got lost, and nothing can tell now whether it was made. */
export class UnconfirmedError extends Error {
  override name = 'UnconfirmedError'

  constructor(cause: unknown) {
    super('The change could not be confirmed', { cause })
  }
}

export function statusOf(error: unknown): number | undefined {
  return error instanceof RefusedError || error instanceof NoAnswerError ? error.status : undefined
}

/** Whether a change that failed in this way is surely not made. A fault of the service leaves that open. */
export const isSurelyRefused = (error: unknown): error is RefusedError =>
  error instanceof RefusedError && (error.status ?? 0) < 500

/** The whole reply of a refusal. */
export function replyOf(error: unknown): unknown {
  return error instanceof RefusedError ? error.reply : undefined
}

/** An error page, or the bare name of a fault: neither tells the couple what became of their change. */
const SAYS_NOTHING = /^\s*(<|$|((internal )?server error|service unavailable)\W*$)/i

const isPlainText = (value: unknown): value is string =>
  typeof value === 'string' && !SAYS_NOTHING.test(value)

function placesOfReason(reply: unknown): unknown[] {
  if (!isRecord(reply)) return [reply]
  const { message, error } = reply
  if (!isRecord(error)) return [message, error]
  const [first] = Array.isArray(error.errors) ? (error.errors as unknown[]) : []
  return [message, isRecord(first) && first.message, error.detail, error.title]
}

/** The service's own words for a refusal, if it gave any that can be shown. */
export function reasonOf(error: unknown): string | undefined {
  return placesOfReason(replyOf(error)).find(isPlainText)
}

/** For an alert or a toast after a change, in place of `useSaving`: an unknown outcome is never called a failure. */
export const failureWords = (error: unknown, whenFailed = STANDARD_ERROR): string =>
  error instanceof UnconfirmedError ? NOT_CONFIRMED : whenFailed
