import { NoAnswerError, RefusedError, UnconfirmedError } from '@/shell/failures'
import { isRecord, isText, listOf } from '@/shell/guards/shape'
import type { ApiErrorEnvelope } from '@/shell/records/apiError'

export const genericError = 'An error occured, please try again'

const NOT_CONFIRMED = 'We could not confirm that your account was created. Please try again.'
const INVALID_FIELDS = 3501
const areTexts = listOf(isText)

type Untrusted<Reply> = { [Field in keyof Reply]?: unknown }

const escape = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

function readMessages(map: unknown): Record<string, string[]> {
  if (!isRecord(map)) return {}
  const messages = Object.entries(map).map(([field, texts]) => [field, [texts].flat()] as const)
  return Object.fromEntries(messages.flatMap(([field, texts]) => (areTexts(texts) ? [[field, texts]] : [])))
}

/** A failed sign-up request, with the messages to show. */
export class SignupError {
  title = 'Error'
  messageLines: string[] = [genericError]
  /** Error messages by field name. */
  validationErrors: Record<string, string[]> = {}
  /** Shown if no field is invalid. */
  readonly genericError: string = genericError

  constructor(failure: unknown) {
    if (failure instanceof UnconfirmedError) {
      this.messageLines = [(this.genericError = NOT_CONFIRMED)]
    } else if (failure instanceof RefusedError) {
      if (isRecord(failure.reply)) this.readReply(failure.status, failure.reply)
    } else if (failure instanceof Error && !(failure instanceof NoAnswerError) && failure.message) {
      this.messageLines = [failure.message]
    }
  }

  private readReply(status: number | undefined, { message, error }: Untrusted<ApiErrorEnvelope>): void {
    if (!isRecord(error)) {
      if (message) this.messageLines = [String(message)]
      return
    }
    if (status !== 422 || error.code !== INVALID_FIELDS) {
      this.title = String(message ?? '')
      this.messageLines = [String(error.detail ?? '')]
      return
    }
    if (!isRecord(error.meta) || !error.meta.validation_errors) return
    this.title = String(error.detail ?? '')
    this.validationErrors = readMessages(error.meta.validation_errors)
    this.messageLines = Object.values(this.validationErrors).flat()
  }

  getTitle = () => this.title
  getMessage = (separator = '\n') => this.messageLines.join(separator)
  /** The server can send the same text as title and message. */
  private readonly lines = () => [...new Set([this.title, ...this.messageLines])]
  toString = (separator = '\n') => this.lines().join(separator)
  toHtml = () => this.lines().map(escape).join('<br />\n')
}
