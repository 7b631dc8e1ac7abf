import { TEXT_UNKNOWN_NAME } from '@/shell/appConstants'
import type { RsvpGuest } from '@/shell/records/guests'
import { STANDARD_ERROR } from '@/ui/status/failureTexts'

export const GUEST_LIST = '/guest/guest-list'
export const guestPath = (id: number) => `${GUEST_LIST}/view/${id}`
export const partyPath = (guestId: number) => `${GUEST_LIST}/edit-party/${guestId}`
export const RSVP_FORM = '/guest/rsvp-form'
export const RSVP_RESPONSES = '/guest/rsvp-responses'

/** The id in a route, from its leading digits; 0 when it has none. */
export const idInRoute = (parameter: unknown) => Number.parseInt(String(parameter), 10) || 0

/** For `useSaving` and `useForm`: the guest screens tell of a failure in their own words, for three seconds. */
export const failsWith = (text = STANDARD_ERROR) => ({ explain: () => text, failedFor: 3000 })

type Named = Partial<Pick<RsvpGuest, 'title' | 'fname' | 'lname'>>
type Address = Pick<RsvpGuest, 'address1' | 'address2' | 'city' | 'state' | 'zip_code' | 'country_code'>

export function guestDisplayName(guest: Named | null | undefined, withTitle = false): string {
  const name = `${guest?.fname ?? ''} ${guest?.lname ?? ''}`.trim() || TEXT_UNKNOWN_NAME
  return withTitle && guest?.title ? `${guest.title} ${name}` : name
}

/** Where another guest of the party is named, half a name counts as none. */
export const fullNameOrUnknown = (guest: Named) => guestDisplayName(guest.fname && guest.lname ? guest : null)

/** Street, second line, city and state, without the empty ones. A country alone is no address. */
export function addressLines({ address1, address2, city, state, zip_code, country_code }: Address): string[] {
  if (![address1, address2, city, state, zip_code].some(Boolean)) return []
  return [[address1], [address2], [city, zip_code], [state, country_code]]
    .map((parts) => parts.filter(Boolean).join(', '))
    .filter(Boolean)
}
