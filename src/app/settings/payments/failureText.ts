import { replyOf } from '@/shell/failures'
import { isRecord, isText } from '@/shell/guards/shape'

const APOLOGY = 'We’re sorry, there was an error. Please try again or contact us.'

/**
 * The payment provider's error message. Other messages of a response, such as "Server Error", are not meant for the
 * couple.
 */
export function failureText(failure: unknown): string {
  const reply = replyOf(failure)
  const { errors, title } = isRecord(reply) && isRecord(reply.error) ? reply.error : { errors: [], title: '' }
  const [first] = Array.isArray(errors) ? (errors as unknown[]) : []
  return [isRecord(first) && first.message, title].filter(isText).find(Boolean) ?? APOLOGY
}

const inside = (value: unknown, name: string) => (isRecord(value) ? value[name] : undefined)

/** Whether an error response is about this field. */
export const refusesField = (failure: unknown, name: string) =>
  Boolean(['error', 'meta', 'validation_errors', name].reduce(inside, replyOf(failure)))
