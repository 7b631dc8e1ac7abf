import { isValidEmailAddress } from '../session/emailAddress'

const SEPARATOR = /[,;\s<>]/

/** Only the part after "@" is case-insensitive. */
const asRecipient = (text: string) =>
  isValidEmailAddress(text) ? text.replace(/@.*/, (domain) => domain.toLowerCase()) : text

/** Adds recipients without duplicates. Invalid texts are added, too, so that the couple can correct them. */
export function addIfNotPresent(recipients: string[], texts: string[]): string[] {
  const added = texts.map((text) => asRecipient(text.trim())).filter(Boolean)
  return [...new Set([...recipients, ...added])]
}

/** Splits the typed text into recipients and the unfinished `rest`. */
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
