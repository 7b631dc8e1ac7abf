import { isValidEmailAddress } from '../session/emailAddress'

const SEPARATOR = /[,;\s<>]/

/** Only the part after the at sign is the same in any case. */
const asRecipient = (text: string) =>
  isValidEmailAddress(text) ? text.replace(/@.*/, (domain) => domain.toLowerCase()) : text

/** The recipients with the texts behind them, each once. An invalid text is kept, for the couple to see. */
export function addIfNotPresent(recipients: string[], texts: string[]): string[] {
  const added = texts.map((text) => asRecipient(text.trim())).filter(Boolean)
  return [...new Set([...recipients, ...added])]
}

/** Makes recipients of what stands in the box; `rest` is what the couple is still writing. */
export function addFromString(recipients: string[], text: string, isTyping: boolean) {
  const pieces = text.split(SEPARATOR)
  const isLastOpen = isTyping && (pieces.length === 1 || !isValidEmailAddress(pieces.at(-1) ?? ''))
  const rest = isLastOpen ? (pieces.pop() ?? '') : ''
  return { recipients: addIfNotPresent(recipients, pieces), rest }
}

export function recipientsError(recipients: string[], maxRecipients: number): string | false {
  if (recipients.length > maxRecipients) return `Please reduce e-mail recipients to ${maxRecipients}`
  return !recipients.every(isValidEmailAddress) && 'Please remove invalid emails'
}
