import { isValidEmailAddress } from '../session/emailAddress'

const SEPARATOR = /[,;\s<>]/

/** In theory, the part before "@" is case-sensitive. */
const asRecipient = (text: string) =>
  isValidEmailAddress(text) ? text.replace(/@.*/, (domain) => domain.toLowerCase()) : text

/**
 * Adds recipients without duplicates. In practice, "Jo@example.com" and "jo@example.com" are one mailbox. Invalid texts
 * are added, too, so that the couple can correct them.
 */
export function addIfNotPresent(recipients: string[], texts: string[]): string[] {
  const added = texts.map((text) => asRecipient(text.trim())).filter(Boolean)
  const present = new Set<string>()
  return [...recipients, ...added].filter((recipient) => {
    const mailbox = recipient.toLowerCase()
    return !present.has(mailbox) && present.add(mailbox)
  })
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
