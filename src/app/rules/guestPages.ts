import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import { plainText } from '@/shell/plainText'

/** The guests of a party on one page. `number` is the size of the whole party after filtering. */
export interface PartyOnPage {
  guests: RsvpGuest[]
  number: number
}

export interface GuestPage {
  /** Numbers of the first and the last guest on the page, starting at 1. */
  pageStart: number
  pageEnd: number
  contacts: PartyOnPage[]
}

/** Divides the guest list into pages. */
export type GuestPagination = GuestPage[]

export interface GuestFilters {
  textFilter?: string | null
  ignoreEmail?: boolean | null
  guestFilter?: boolean | null
  partyFilter?: boolean | null
  attendFilter?: boolean | null
  notAttendFilter?: boolean | null
  noResponseFilter?: boolean | null
}

export interface Attendance {
  hasRespondedToRsvp: (guestId: number) => boolean
  isAttending: (guestId: number) => boolean
}

export function guestFilter(filters: GuestFilters, attendance: Attendance): (guest: RsvpGuest) => boolean {
  const wanted = plainText(filters.textFilter)
  const { ignoreEmail, guestFilter, partyFilter, attendFilter, notAttendFilter, noResponseFilter } = filters

  const hasText = (guest: RsvpGuest) =>
    wanted === '' ||
    plainText(`${guest.fname ?? ''} ${guest.lname ?? ''}`).includes(wanted) ||
    (!ignoreEmail && plainText(guest.email).includes(wanted))

  const isOfKind = (guest: RsvpGuest) =>
    (!guestFilter && !partyFilter) ||
    Boolean((guestFilter && guest.is_wedding_guest) || (partyFilter && guest.is_wedding_party))

  function hasAnswered({ id }: RsvpGuest): boolean {
    if (!attendFilter && !notAttendFilter && !noResponseFilter) return true
    if (!attendance.hasRespondedToRsvp(id)) return Boolean(noResponseFilter)
    return Boolean(attendance.isAttending(id) ? attendFilter : notAttendFilter)
  }

  return (guest) => hasText(guest) && isOfKind(guest) && hasAnswered(guest)
}

/** All pages except the last one are full: a party is split if it does not fit. */
export function cutIntoPages(
  groups: RsvpGuestGroup[],
  size: number,
  passes: (guest: RsvpGuest) => boolean,
): { pages: GuestPagination; total: number } {
  const pages: GuestPagination = []
  let total = 0
  for (const group of groups) {
    const passing = group.guests.filter(passes)
    for (let placed = 0; placed < passing.length;) {
      const room = size - (total % size)
      const guests = passing.slice(placed, placed + room)
      const page = (pages[Math.floor(total / size)] ??= {
        pageStart: total + 1,
        pageEnd: total,
        contacts: [],
      })
      page.contacts.push({ guests, number: passing.length })
      placed += guests.length
      total += guests.length
      page.pageEnd = total
    }
  }
  return { pages, total }
}
