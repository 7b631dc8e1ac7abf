/*
 * Checks how guests from spreadsheets and from the contact form are matched with those on the
 * list. Most tests call the functions on an emptied list of a new service; the last one sends real
 * requests through the form's route. The expected numbers depend on the order of the rows and on
 * what earlier imports in the same test have added.
 */
import type { RsvpGuest } from '@/shell/records/guests'
import { expect, it } from 'vitest'
import { createService } from '../../service'
import { readSheet } from '../../spreadsheets/spreadsheet'
import { changeGuestList, importGuests } from './guestList'
import { fillGaps } from './knownGuests'

/**
 * Guests go through the same change as in the app, so their names are trimmed. The last person
 * given ends up on top.
 */
function listWith(...people: Partial<RsvpGuest>[]) {
  const { guests } = createService().couple
  guests.groups = []
  for (const person of people) changeGuestList(guests, 'add-new', person)
  return guests
}
const all = ({ groups }: ReturnType<typeof listWith>) => groups.flatMap(({ guests }) => guests)

it('skips the guests of a spreadsheet who are on the list, each of them once', () => {
  const sheet = [
    { fname: 'Łukasz', lname: 'Nowak' },
    { fname: 'Ann', lname: 'Reed', email: 'ann@example.com' },
    { fname: 'Ann', lname: 'Reed', email: 'other-ann@example.com' },
    { fname: 'Plus', lname: 'One' },
    { fname: 'Plus', lname: 'One' },
    { city: 'Porto' },
  ]
  const guests = listWith({ fname: 'Ann ', lname: 'REED' })
  // The listed Ann has no e-mail address, so she matches the first Ann of the sheet and is used
  // up. The other five rows are added, which makes six guests.
  expect(importGuests(guests, sheet)).toBe(1)
  expect(all(guests)).toHaveLength(6)
  // Eight rows, of which the six from before are known. Two listed “Plus One” guests cover only
  // two rows, so the third is new, as is the row with Faro.
  expect(importGuests(guests, [...sheet, { city: 'Faro' }, { fname: 'Plus', lname: 'One' }])).toBe(6)
  expect(all(guests)).toHaveLength(8)
})

it('adds a guest once who is on two rows of a spreadsheet, with the details of both', () => {
  const guests = listWith()
  const sheet = [
    { fname: 'Ann', lname: 'Reed', city: 'Porto' },
    { fname: 'ann', lname: 'Reed ', email: 'ann@example.com' },
    { fname: 'Ann', lname: 'Reed', email: 'other-ann@example.com' },
  ]
  // The second row only adds an e-mail address to the first and is merged into it. The third has a
  // different address and stays a separate person.
  expect(importGuests(guests, sheet)).toBe(1)
  expect(all(guests)).toMatchObject([
    { fname: 'Ann', city: 'Porto', email: 'ann@example.com' },
    { city: null, email: 'other-ann@example.com' },
  ])
  expect(importGuests(guests, sheet)).toBe(3)
})

it('reads a long list of namesakes quickly', async () => {
  const rows = (count: number) =>
    readSheet(
      new File(
        Array.from({ length: count }, (_, row) => `Al,Li,${row + 1000}\n`),
        'guests.csv',
      ),
    )
  // All rows share a name but differ in the phone number, so none can be merged and each is
  // compared with all earlier ones: about 12.5 million comparisons.
  const sheet = (await rows(5000)).map(([fname, lname, phone]) => ({ fname, lname, phone }))
  expect(importGuests(listWith(), sheet)).toBe(0)
})

it('fills what is missing of a guest, and never replaces what is stored', () => {
  const guests = listWith({ fname: 'Nadia ', lname: 'Sørensen', email: 'nadia@example.com' })
  const told = { fname: 'nadia', lname: 'Sorensen', email: '', phone: '5035550142', address1: '1 Mill Road' }
  expect(fillGaps(guests, told)).toBe(true)
  expect(all(guests)).toMatchObject([
    { ...told, fname: 'Nadia', lname: 'Sørensen', email: 'nadia@example.com' },
  ])
  // A different street means a different person with the same name, so nothing is filled in and
  // the caller would add a new guest.
  expect(fillGaps(guests, { ...told, address1: '2 Other Road' })).toBe(false)
  expect(fillGaps(guests, { ...told, fname: 'Noor' })).toBe(false)
  expect(all(guests)).toMatchObject([{ address1: '1 Mill Road' }])
})

it('adds the country to the address from the contact collector', async () => {
  const service = createService()
  const { guests } = service.couple
  guests.groups = []
  // The form for new guests preselects the couple's country.
  changeGuestList(guests, 'add-new', { fname: 'Léa', lname: 'Roux', country_code: 'US' })
  const send = (fields: Record<string, string>) =>
    service.fetch(
      new Request('http://wishvale.test/contact-info/4711', {
        method: 'POST',
        body: new URLSearchParams({ email: '', address1: '', city: '', country_code: 'US', ...fields }),
      }),
    )
  const paris = { address1: '4 rue Monge', city: 'Paris', country_code: 'FR' }
  // The blank first name is refused, and the form comes back with the typed address still in it.
  expect(await (await send({ fname: ' ', lname: 'Roux', ...paris })).text()).toContain('value="4 rue Monge"')
  // Matches “Léa” despite the accent. Her preselected US gives way to FR because she had no
  // address yet.
  await send({ fname: 'Lea', lname: 'Roux', ...paris })
  await send({ fname: 'Kim', lname: 'Lee', phone: '5035550142' })
  expect(all(guests)).toMatchObject([
    { fname: 'Kim', country_code: null },
    { fname: 'Léa', ...paris },
  ])
})
