import type { RsvpGuest } from '@/shell/records/guests'

export const addressOf = ({ email }: RsvpGuest) => email?.trim() ?? ''

/** Finds the first guest with an e-mail address, ignoring case. */
export function guestsByAddress(guests: RsvpGuest[]): (address: string) => RsvpGuest | undefined {
  const owners = new Map([...guests].reverse().map((guest) => [addressOf(guest).toLowerCase(), guest]))
  return (address) => owners.get(address.toLowerCase())
}

/** Keeps typed addresses, removes guests who are no longer selected, and adds the newly selected ones. */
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
