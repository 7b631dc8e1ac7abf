import { useAddition } from '@/shell/forms/useAddition'
import type { RsvpGuest } from '@/shell/records/guests'
import { isNamesake, useRsvpContactsStore, type GuestToAdd } from '../../store/rsvp_contacts'
import { guestDisplayName } from '../shared/guestHelpers'

/** A guest without a name can only be the same one in the same party. */
function warningAbout({ group_id, more_guests, ...guest }: GuestToAdd, newcomers: RsvpGuest[]) {
  const twin = [guest, ...(more_guests ?? [])].find((person) =>
    newcomers.some(
      (one) => isNamesake(person)(one) && (!person.name_unknown || one.guest_group_id === group_id),
    ),
  )
  if (!twin) return undefined
  const name = guestDisplayName(twin)
  return `${name} has been added in the meantime. Save again to add another “${name}”.`
}

/** For forms that add guests: the partners do not add the same person on both phones. */
export function useNewGuests() {
  const list = useRsvpContactsStore()
  const { refresh, add, mayHaveAdded } = useAddition({
    reload: list.loadAnew,
    entries: () => (list._ts > 0 ? list.flatListOfGuests : undefined),
  })

  return {
    refresh,
    /** After a lost response, the e-mail address on the list can be the guest's own. */
    isInUse: (email: string) => !mayHaveAdded(email) && list.findGuestByEmail(email),
    add: (guest: GuestToAdd) =>
      add(
        guest,
        (newcomers) => warningAbout(guest, newcomers),
        () => list.addNewGuest(guest),
      ),
  }
}
