import { NOT_CONFIRMED, STANDARD_ERROR } from '@/ui/status/failureTexts'
import { isRecord, isSet } from './guards/shape'

/**
 * A request fails in one of three ways: without a response (`NoAnswerError`), with an error response
 * (`RefusedError`), or with a malformed response (`WrongAnswerError`, thrown by its check). Only an error response
 * below status 500 proves that a change was not made; otherwise `confirmed` finds out.
 */

/** A timeout, a lost connection or a gateway error. The server may have made the change all the same. */
export class NoAnswerError extends Error {
  override name = 'NoAnswerError'

  constructor(
    message = 'No response from the server',
    /** The status of a gateway error. */
    readonly status?: number,
    /** The server may still be at work on the request. */
    readonly hasTimedOut = false,
  ) {
    super(message)
  }
}

/** The server has responded with an error. `status` is missing if the error came in a response with status 200. */
export class RefusedError extends Error {
  override name = 'RefusedError'

  constructor(
    readonly reply: unknown,
    readonly status?: number,
    message = 'The server has refused the request',
  ) {
    super(message)
  }
}

/** The partner has changed on another phone what is being changed here. Nothing was sent; `message` says why. */
export class ConflictError extends RefusedError {
  override name = 'ConflictError'

  constructor(message: string) {
    super({ message }, undefined, message)
  }
}

/** The partner has deleted what is being changed here. `what` is "This guest", for example. */
export class DeletedError extends ConflictError {
  override name = 'DeletedError'

  constructor(what: string) {
    super(`${what} has been deleted in the meantime.`)
  }
}

/** The couple has stayed on the page although its session has ended, to keep a text. `message` says so. */
export class SessionEndedError extends RefusedError {
  override name = 'SessionEndedError'

  constructor(message: string) {
    super({ message }, 401, message)
  }
}

/** The app itself says what has happened, in place of any message of the screen. */
export const isOwnMessage = (error: unknown): error is RefusedError =>
  error instanceof ConflictError || error instanceof SessionEndedError

/** The response to a change got lost, and it is unknown whether the change was made. */
export class UnconfirmedError extends Error {
  override name = 'UnconfirmedError'

  constructor(
    cause: unknown,
    /** Loads the record and looks for the change, if only the load has failed so far. See `whenKnown`. */
    readonly lookUp?: () => Promise<boolean | undefined>,
  ) {
    super('The change could not be confirmed', { cause })
  }
}

/** The couple has cancelled something, for example by closing the code dialog. No message is shown. */
export class CalledOffError extends Error {
  constructor() {
    super('Cancelled')
  }
}

export function statusOf(error: unknown): number | undefined {
  return error instanceof RefusedError || error instanceof NoAnswerError ? error.status : undefined
}

/** After a timeout, the server can still make the change, so a record without it proves nothing. */
export const mayStillBeMade = (error: unknown) => error instanceof NoAnswerError && error.hasTimedOut

/** Whether the error proves that the change was not made. A server error (5xx) does not. */
export const isSurelyRefused = (error: unknown): error is RefusedError =>
  error instanceof RefusedError && (error.status ?? 0) < 500

const saysAnything = (value: unknown): boolean =>
  typeof value === 'object' ? Object.values(value ?? {}).some(saysAnything) : isSet(value)

/** Some routes report an error with status 200. Servers that always send the field leave it empty if there is none. */
export const hasError = (reply: unknown): boolean => isRecord(reply) && saysAnything(reply.error)

/** The body of an error response. */
export function replyOf(error: unknown): unknown {
  return error instanceof RefusedError ? error.reply : undefined
}

/** An HTML error page or a mere "Server Error" is not meant for the couple. */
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

/** The message in an error response, for messages that the app itself evaluates, such as "Needs 2FA". */
export const messageOf = (error: unknown): string | undefined =>
  placesOfReason(replyOf(error)).find(isPlainText)

/** The server's error message, if it is meant for the couple. Messages of server errors (5xx) are not. */
export const reasonOf = (error: unknown): string | undefined =>
  (statusOf(error) ?? 0) < 500 ? messageOf(error) : undefined

/** The message for an alert or a toast where `useSaving` is not used. An unknown outcome is not called a failure. */
export function failureWords(error: unknown, whenFailed = STANDARD_ERROR): string {
  if (isOwnMessage(error)) return error.message
  return error instanceof UnconfirmedError ? NOT_CONFIRMED : whenFailed
}
