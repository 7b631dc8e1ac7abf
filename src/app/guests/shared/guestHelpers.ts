import { TEXT_UNKNOWN_NAME } from '@/shell/appConstants'
import { statusOf } from '@/shell/failures'
import type { RsvpGuest } from '@/shell/records/guests'
import { STANDARD_ERROR } from '@/ui/status/failureTexts'

export const GUEST_LIST = '/guest/guest-list'
export const guestPath = (id: number) => `${GUEST_LIST}/view/${id}`
export const partyPath = (guestId: number) => `${GUEST_LIST}/edit-party/${guestId}`
export const RSVP_FORM = '/guest/rsvp-form'
export const RSVP_RESPONSES = '/guest/rsvp-responses'

/** The topic of the message about guests that an import has skipped. It is shown with the guest list. */
export const SKIPPED_NEWS = 'skipped guests'

/** Parses the id in a route; 0 if there is none. */
export const idInRoute = (parameter: unknown) => Number.parseInt(String(parameter), 10) || 0

/** The status of the refusal to change a party that has answered the RSVP form. */
const PARTY_HAS_ANSWERED = 406
export const CANNOT_ADD = 'Cannot add to the party since it already received an RSVP response.'
export const CANNOT_MOVE = 'Somebody has answered the RSVP form meanwhile, so not everyone can be moved.'

/**
 * Options for `useSaving` and `useForm`: the guest screens show error messages of their own, for three seconds.
 * `whenAnswered` is for a party that has responded to the RSVP form.
 */
export const failsWith = (text = STANDARD_ERROR, whenAnswered = text) => ({
  explain: (error: unknown) => (statusOf(error) === PARTY_HAS_ANSWERED ? whenAnswered : text),
  failedFor: 3000,
})

type Named = Partial<Pick<RsvpGuest, 'title' | 'fname' | 'lname'>>
type Address = Pick<RsvpGuest, 'address1' | 'address2' | 'city' | 'state' | 'zip_code' | 'country_code'>

export function guestDisplayName(guest: Named | null | undefined, withTitle = false): string {
  const name = `${guest?.fname ?? ''} ${guest?.lname ?? ''}`.trim() || TEXT_UNKNOWN_NAME
  return withTitle && guest?.title ? `${guest.title} ${name}` : name
}

/** In texts that name another guest, an incomplete name counts as unknown. */
export const fullNameOrUnknown = (guest: Named) => guestDisplayName(guest.fname && guest.lname ? guest : null)

/** Street, second line, city and state, without empty parts. A country alone is not an address. */
export function addressLines({ address1, address2, city, state, zip_code, country_code }: Address): string[] {
  if (![address1, address2, city, state, zip_code].some(Boolean)) return []
  return [[address1], [address2], [city, zip_code], [state, country_code]]
    .map((parts) => parts.filter(Boolean).join(', '))
    .filter(Boolean)
}
