import type { RsvpGuest } from '@/shell/records/guests'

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
