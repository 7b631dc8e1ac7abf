import { describe, expect, it } from 'vitest'
import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import { cutIntoPages, guestFilter, type GuestFilters } from './guestPages'

const guest = (id: number, fields: Partial<RsvpGuest> = {}) => ({ id, email: null, ...fields }) as RsvpGuest

function parties(...sizes: number[]): RsvpGuestGroup[] {
  let id = 0
  return sizes.map((size, index) => ({ id: index, guests: Array.from({ length: size }, () => guest(++id)) }))
}

it.each([
  ['nobody', [], []],
  ['a party split at the page’s end', [4, 8, 3], ['1-10: 4/4 6/8', '11-15: 2/8 3/3']],
  ['a page that is just full', [4, 6], ['1-10: 4/4 6/6']],
  ['a party that ends with a page', [5, 15], ['1-10: 5/5 5/15', '11-20: 10/15']],
  ['a party over three pages', [25], ['1-10: 10/25', '11-20: 10/25', '21-25: 5/25']],
])('crops %s', (_, sizes, expected) => {
  const { pages, total } = cutIntoPages(parties(...sizes), 10, () => true)
  const texts = pages.map(({ pageStart, pageEnd, contacts }) =>
    [`${pageStart}-${pageEnd}:`, ...contacts.map(({ guests, number }) => `${guests.length}/${number}`)].join(
      ' ',
    ),
  )
  expect(texts).toEqual(expected)
  expect(total).toBe(sizes.reduce((sum, size) => sum + size, 0))
})

describe('filtering guests', () => {
  const guests = [
    guest(1, { fname: 'Mia', lname: 'Weber', email: 'Flowers@Example.com', is_wedding_guest: true }),
    guest(2, { fname: 'Leo', lname: 'Weber', is_wedding_party: true }),
    guest(3, { fname: null, lname: null, is_wedding_guest: false, is_wedding_party: false }),
    guest(4, { fname: 'Inés', lname: 'O’Brien' }),
    guest(5, { fname: 'Łukasz ', lname: 'Sørensen' }),
  ]
  const attendance = { hasRespondedToRsvp: (id: number) => id < 3, isAttending: (id: number) => id === 1 }

  it.each<[GuestFilters, number[]]>([
    [{}, [1, 2, 3, 4, 5]],
    [{ textFilter: '   ' }, [1, 2, 3, 4, 5]],
    [{ textFilter: ' WEBER ' }, [1, 2]],
    [{ textFilter: 'mia we' }, [1]],
    [{ textFilter: "ines o'b" }, [4]],
    [{ textFilter: 'INÉS O’b' }, [4]],
    [{ textFilter: 'lukasz  soren' }, [5]],
    [{ textFilter: 'flowers' }, [1]],
    [{ textFilter: 'flowers', ignoreEmail: true }, []],
    [{ guestFilter: true, partyFilter: true }, [1, 2]],
    [{ attendFilter: true }, [1]],
    [{ notAttendFilter: true }, [2]],
    [{ noResponseFilter: true, attendFilter: true }, [1, 3, 4, 5]],
    [{ textFilter: 'weber', partyFilter: true, attendFilter: true }, []],
  ])('%o', (filters, expected) => {
    expect(guests.filter(guestFilter(filters, attendance)).map(({ id }) => id)).toEqual(expected)
  })
})
