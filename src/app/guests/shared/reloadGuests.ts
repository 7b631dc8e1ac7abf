import { useRsvpContactsStore } from '../../store/rsvp_contacts'
import { useRsvpResponsesStore } from '../../store/rsvp_responses'

/** After a refused change: the partner may have changed the list, or a guest may have responded in the meantime. */
export const reloadGuests = () =>
  void Promise.all([useRsvpContactsStore().refresh(), useRsvpResponsesStore().refresh()])
