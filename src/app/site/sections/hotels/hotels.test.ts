/*
 * Tests the accommodation section of the website, from the choice of a logo to adding, changing
 * and removing hotels. The page tests put a hotel list into the service's website, act through the
 * rendered page and then compare what the service holds. The table-driven tests call getHotelLogo,
 * placeOf and withoutHotel directly. They cover how a hotel is recognised when the stored list has
 * changed since the page read it.
 */
import { fireEvent, screen, waitFor } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { sectionOf } from '@service/records/website'
import { edit, press, section, showWebsite, type } from '@tests/support/areas/website'
import type { HotelEntry } from '@/shell/records/site'
import { getHotelLogo } from './hotelBrands'
import { placeOf, withoutHotel } from './hotelList'

const KEY = 'TRAVEL_AND_ACCOMMODATION'
const stored = [
  { hotel_name: 'Inn', url: 'inn.example', discount_code: 'ANABEN' },
  { hotel_name: 'Hilton', url: 'https://www.HILTON.com/', id: 7, phone_number: '555 0100' },
  { hotel_name: '<i>Trap</i>', url: 'javascript:alert(1)' },
  { hotel_name: 'Express', url: 'https://www.ihg.com/holidayinnexpress' },
] as HotelEntry[]

async function showHotels(setting?: Parameters<typeof showWebsite>[0], schema = stored) {
  // The own change callback comes after the spread, so one passed in setting has no effect; pass a
  // schema instead.
  const shown = await showWebsite({
    ...setting,
    change({ website }) {
      const hotels = sectionOf(website, KEY)
      // Guests are shown module_data and the couple the draft, so both get the list and a test can
      // use either view.
      hotels.module_data = hotels.draft_module_data = { schema }
    },
  })
  return {
    ...shown,
    // Looks the section up at the time of the call, so that a test sees the list as it is after a
    // save.
    held: () => sectionOf(shown.service.couple.website, KEY).draft_module_data?.schema ?? [],
  }
}

const cards = () =>
  section(KEY)
    .getAllByRole('heading', { level: 3 })
    .map((name) => name.textContent)

it.each([
  ['https://www.Marriott.com/?from=hilton.com', 'marriott3.jpg'],
  ['booking.com/hotel', 'booking.jpg'],
  ['https://hotels.com/', 'hotelscom.jpg'],
  ['https://www.starwoodhotels.com/sheraton/x', 'sheraton.jpg'],
  ['https://www.starwoodhotels.com/westinghouse', 'starwood.jpg'],
  ['https://www.choicehotels.com/ca/comfort-suites-hotels', 'comfortsuites.png'],
  ['https://www.choicehotels.com/', 'choice.jpg'],
  ['https://www.hyatt.com/', 'hyatt.jpg'],
  ['https://www.lq.com/', 'laquinta.jpg'],
  ['https://easybooking.example/sheraton', ''],
])('finds the logo of %s', (link, file) => {
  // An empty result has no such prefix and stays empty, which is what the easybooking row expects:
  // its link contains a brand's name, but not at the start of a host label.
  expect(getHotelLogo(link).replace(/.*\/partners\/hotels\/wv_hotel_/, '')).toBe(file)
})

it('shows guests the partner chains first, and links only to web pages', async () => {
  await showHotels({ as: 'guest' })
  // The sort priorities are 2 for Express (ihg.com), 3 for Hilton and 10 for the other two, which
  // keep their stored order. The markup in the last name has to appear as plain text.
  expect(cards()).toEqual(['Express', 'Hilton', 'Inn', '<i>Trap</i>'])
  const links = section(KEY).getAllByRole('link', { name: 'Book Now' })
  expect(links.map((link) => link.getAttribute('href'))).toEqual([
    stored[3]?.url,
    stored[1]?.url,
    'http://inn.example',
  ])
  expect(section(KEY).getAllByText(/Discount Code/)).toHaveLength(1)
})

it('changes the hotel that was tapped and nothing else about the list', async () => {
  const { held, sent } = await showHotels()
  await edit(KEY)
  await press('Hilton')
  await type('City', ' Carmel ')
  await press('Save')
  await screen.findByText('Travel And Accommodation changes saved')
  const expected = stored.map((one) => (one.id === 7 ? { ...one, city: 'Carmel' } : one))
  // The save gives ids to the hotels that had none, while Hilton keeps 7 because the spread comes
  // last. Its phone number, which is not among the form's fields, must survive as well.
  expect(held()).toEqual(expected.map((one) => ({ id: expect.any(Number), ...one })))
  screen.getByRole('dialog', { name: 'Edit Guest Accommodations' })
  await waitFor(() => expect(sent('/userlog')).toEqual([{ activity: 'hote_info_changed' }]))
})

it('adds a hotel once it has a name and a web address', async () => {
  const { held, sent } = await showHotels()
  await edit(KEY)
  await press('Add Hotel')
  await fireEvent.blur(screen.getByLabelText('Business Name:'))
  screen.getByText('Please enter business name')
  await type('Business Name:', 'Marriott')
  await type('URL', 'javascript:alert("https://a.example")')
  await press('Save')
  screen.getByText('Please enter URL')
  expect(sent('/site-modules/')).toEqual([])

  await type('URL', 'www.marriott.com/bay')
  expect(screen.queryByText(/Please enter/)).toBeNull()
  await fireEvent.change(screen.getByLabelText('URL'))
  await press('Save')
  // Shown first because marriott.com has priority 1, although the new hotel is stored at the end
  // of the list.
  await waitFor(() => expect(cards()[0]).toBe('Marriott'))
  expect(held().at(-1)?.url).toBe('https://www.marriott.com/bay')
})

it('removes one hotel at a time, and keeps it when that fails', async () => {
  let isDown = true
  const { held } = await showHotels({
    answer: ({ method }) => (isDown && method === 'PUT' ? new Response('', { status: 500 }) : undefined),
  })
  await edit(KEY)
  const bins = screen.getAllByRole('button', { name: 'Remove hotel' })
  bins[0]?.click()
  await screen.findByText('Sorry, there was an error. Please try again.')
  expect(cards()).toHaveLength(4)

  isDown = false
  // Both clicks happen before the first removal has been answered, and the second must be ignored.
  // The buttons follow the display order, so the first belongs to Express, which is last in the
  // stored list.
  bins[0]?.click()
  bins[1]?.click()
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  expect(held().map(({ hotel_name }) => hotel_name)).toEqual(['Inn', 'Hilton', '<i>Trap</i>'])
})

const room = (description: string, fields = {}) =>
  ({ hotel_name: 'Inn', url: 'www.inn.example', description, ...fields }) as HotelEntry
/**
 * Neither has an id, so name and link make them equally alike and just the description tells them
 * apart.
 */
const [sea, yard] = [room('By the sea'), room('In the yard')]
const gate = { city: 'Bath' }

// The list is the current one, and the number is the index at which yard of [sea, yard] should be
// found. If both were changed, two candidates face two and the order decides, giving 1. A renamed
// yard has no counterpart at likeness 2 and is found at likeness 1 by its link. In the last row
// two missing hotels face one changed hotel at both levels, so the result is -1 rather than a
// guess.
it.each([
  ['is unchanged', [sea, yard], 1],
  ['has moved', [yard, sea], 0],
  ['has been removed', [sea], -1],
  ['has been changed', [sea, room('In the yard', gate)], 1],
  ['is the only unchanged one', [room('By the sea', gate), yard], 1],
  ['has got an id', [room('By the sea', { id: 1 }), room('In the yard', { id: 2 })], 1],
  ['has been changed like the other', [room('By the sea', gate), room('In the yard', gate)], 1],
  ['has been renamed', [sea, room('In the yard', { hotel_name: 'Old Inn' })], 1],
  ['may have been removed, or the other one', [room('By the sea', gate)], -1],
])('finds one of two hotels with the same name and link if it %s', (_, hotels, place) => {
  expect(placeOf(yard, [sea, yard], hotels)).toBe(place)
})

it('removes only one of two equal hotels, also when the removal is repeated', () => {
  const once = withoutHotel(sea, [sea, sea], [sea, sea])
  expect(once).toEqual([sea])
  // The list seen had two copies and the current one has one, so the removal counts as done. In
  // the next call both lists have one copy, which makes it a new removal.
  expect(withoutHotel(sea, [sea, sea], once)).toEqual([sea])
  expect(withoutHotel(sea, once, once)).toEqual([])
})

it('changes and removes the second of two hotels with the same name and link', async () => {
  const { service, held } = await showHotels({}, [sea, yard])
  await edit(KEY)
  await fireEvent.click(screen.getAllByRole('button', { name: 'Inn' })[1]!)
  await type('City', 'Bath')
  await press('Save')
  await screen.findByText('Travel And Accommodation changes saved')
  expect(held()).toMatchObject([sea, { ...yard, city: 'Bath' }])
  expect(held()[0]).not.toHaveProperty('city')

  // Stores the hotels without ids again, so the second one has to be recognised by its contents
  // when it is removed.
  sectionOf(service.couple.website, KEY).draft_module_data = { schema: [sea, { ...yard, city: 'Bath' }] }
  await fireEvent.click(screen.getAllByRole('button', { name: 'Remove hotel' })[1]!)
  await waitFor(() => expect(held()).toMatchObject([sea]))
  expect(held()).toHaveLength(1)
})
