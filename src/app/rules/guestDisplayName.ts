import { TEXT_UNKNOWN_NAME } from '@/shell/appConstants'
import type { RsvpGuest } from '@/shell/records/guests'

type Named = Partial<Pick<RsvpGuest, 'title' | 'fname' | 'lname'>>

export function guestDisplayName(guest: Named | null | undefined, withTitle = false): string {
  const name = `${guest?.fname ?? ''} ${guest?.lname ?? ''}`.trim() || TEXT_UNKNOWN_NAME
  return withTitle && guest?.title ? `${guest.title} ${name}` : name
}
