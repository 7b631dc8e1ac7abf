import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import { guestDisplayName } from '../shared/guestHelpers'

export interface NewPartyPlan {
  /** Guests who have responded to the RSVP form cannot change their party. */
  cantAddNames: string[]
  availableGuests: RsvpGuest[]
}

export const planNewParty = (selected: RsvpGuest[], hasAnswered: (id: number) => boolean): NewPartyPlan => ({
  cantAddNames: selected.filter(({ id }) => hasAnswered(id)).map((guest) => guestDisplayName(guest)),
  availableGuests: selected.filter(({ id }) => !hasAnswered(id)),
})

/** No new party is needed if the guests already are a complete party. */
export function canFormNewParty(
  { availableGuests }: NewPartyPlan,
  findParty: (id: number) => RsvpGuestGroup | undefined,
): boolean {
  const [first] = availableGuests
  if (!first) return false
  const isOneParty = availableGuests.every((guest) => guest.guest_group_id === first.guest_group_id)
  return !isOneParty || availableGuests.length !== findParty(first.guest_group_id)?.guests.length
}
