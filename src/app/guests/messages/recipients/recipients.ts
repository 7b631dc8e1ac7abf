import type { RsvpGuest } from '@/shell/records/guests'
import { isValidEmailAddress } from '@/shell/session/emailAddress'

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

export const addressOf = ({ email }: RsvpGuest) => email?.trim() ?? ''

/** Looks up the first guest who has an address, in whatever case. */
export function guestsByAddress(guests: RsvpGuest[]): (address: string) => RsvpGuest | undefined {
  const owners = new Map([...guests].reverse().map((guest) => [addressOf(guest).toLowerCase(), guest]))
  return (address) => owners.get(address.toLowerCase())
}

/** What was typed by hand stays, guests who are no longer ticked go, and the newly ticked follow. */
export function withTickedGuests(recipients: string[], ticked: RsvpGuest[], guests: RsvpGuest[]): string[] {
  const ownerOf = guestsByAddress(guests)
  const tickedAddresses = new Set(ticked.map((guest) => addressOf(guest).toLowerCase()))
  const chosen = recipients.filter(
    (address) => !ownerOf(address) || tickedAddresses.has(address.toLowerCase()),
  )
  const present = new Set(chosen.map((address) => address.toLowerCase()))
  for (const address of ticked.map(addressOf)) {
    if (address && !present.has(address.toLowerCase())) chosen.push(address)
    present.add(address.toLowerCase())
  }
  return chosen
}
