import { ConflictError, UnconfirmedError } from '@/shell/failures'
import type { RsvpGuest } from '@/shell/records/guests'
import { isNamesake, useRsvpContactsStore, type GuestToAdd } from '../../store/rsvp_contacts'
import { guestDisplayName } from '../shared/guestHelpers'

/** For forms that add guests: the partners do not add the same person on both phones. */
export function useNewGuests() {
  const list = useRsvpContactsStore()
  let newcomers: RsvpGuest[] = []
  /**
   * The guest may have been added although the response got lost. The name and the e-mail address on the list are then
   * the guest's own.
   */
  let isUnconfirmed = false

  /** A guest without a name can only be the same one in the same party. */
  function refuseTwins({ group_id, more_guests, ...guest }: GuestToAdd): void {
    const twin = [guest, ...(more_guests ?? [])].find((person) =>
      newcomers.some(
        (one) => isNamesake(person)(one) && (!person.name_unknown || one.guest_group_id === group_id),
      ),
    )
    if (!twin) return
    const name = guestDisplayName(twin)
    throw new ConflictError(`${name} has been added in the meantime. Save again to add another “${name}”.`)
  }

  return {
    /** Called before `add`. */
    async refresh(): Promise<void> {
      newcomers = await list.loadNewcomers()
    },
    isInUse: (email: string) => !isUnconfirmed && list.findGuestByEmail(email),
    /** Throws if the partner has just added the same person. The next attempt adds another guest of this name. */
    async add(guest: GuestToAdd): Promise<void> {
      if (!isUnconfirmed) refuseTwins(guest)
      try {
        await list.addNewGuest(guest)
      } catch (error) {
        isUnconfirmed = error instanceof UnconfirmedError
        throw error
      }
    },
  }
}
