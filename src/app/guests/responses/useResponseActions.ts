import type { RsvpGuest } from '@/shell/records/guests'
import { useRsvpContactsStore } from '../../store/rsvp_contacts'
import { useRsvpResponsesStore } from '../../store/rsvp_responses'

/**
 * "one" deletes a guest's answers and marks the guest as not attending; "group" deletes the response of the whole
 * party.
 */
export type ActionType = 'one' | 'group'

export interface Deletion {
  actionType: ActionType
  toDelete: number[]
}

/** Which deletions are possible for which guests. */
export function useResponseActions() {
  const list = useRsvpContactsStore()
  const responses = useRsvpResponsesStore()

  const isMainContact = ({ id, guest_group_id }: RsvpGuest) =>
    list.findGroupById(guest_group_id)?.guests[0]?.id === id

  const allows: Record<ActionType, (guest: RsvpGuest) => boolean> = {
    one: ({ id }) => responses.isAttending(id),
    group: (guest) => responses.hasRespondedToRsvp(guest.id) && isMainContact(guest),
  }

  /** Only deletions that are possible for all of these guests, because they cannot be undone. */
  const possibleActions = (guests: RsvpGuest[]) =>
    (['one', 'group'] as const).filter((action) => guests.length > 0 && guests.every(allows[action]))

  return {
    possibleActions,
    isActionable: (guest: RsvpGuest) => possibleActions([guest]).length > 0,
    reallyDelete: ({ actionType, toDelete }: Deletion) =>
      actionType === 'one'
        ? responses.deleteGuestResponses(toDelete)
        : responses.deleteGroupResponses(toDelete),
  }
}
