import { screen, waitFor, within } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, it } from 'vitest'
import { openGuests, press, refusing } from '@tests/support/areas/guestList'

const PAGE = '/guest/rsvp-responses'
const NOT_COMING = "Delete guest's answers and mark as not coming"
const WHOLE_PARTY = 'Delete responses for whole party'

const singles = (count: number) => Array.from({ length: count }, (_, index) => [`Guest No${index + 1}`])
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1)
const rowOf = async (name: string) => (await screen.findByText(name)).closest('li')!
const tick = async (name: string) => userEvent.click(within(await rowOf(name)).getByLabelText('Select guest'))
const turn = async (way: string) => userEvent.click(await screen.findByLabelText(`${way} page`))
const agree = () => userEvent.click(screen.getByText('Yes', { selector: 'button' }))
const textsOf = (selector: string, root: ParentNode = document) =>
  [...root.querySelectorAll(selector)].map(({ textContent }) => textContent.trim())

it('shows each guest’s answers, and offers what the guest allows', async () => {
  await openGuests(PAGE, {
    parties: [['Ada Reed', 'Bo Reed', 'Cy Reed'], ['Di Stone']],
    change: (guests) =>
      (guests.answers = { 1: { 1: 'No', 2: 'YES', 3: 'No' }, 2: { 4: 'Fish' }, 3: { 2: '<b>Tango</b>' } }),
  })
  const expected = {
    'Ada Reed': [['Cannot attend', 'No Preference', 'No Response'], ['View Details', WHOLE_PARTY]],
    'Bo Reed': [['Will attend', 'No Preference', '<b>Tango</b>'], ['View Details', NOT_COMING]],
    'Cy Reed': [['Cannot attend', 'No Preference', 'No Response'], []],
    'Di Stone': [[], []],
  } // prettier-ignore
  for (const [name, [answers, entries]] of Object.entries(expected)) {
    const row = await rowOf(name)
    const menu = within(row).queryByLabelText(`Actions for ${name}`)
    if (menu) await userEvent.click(menu)
    expect([textsOf('.cells p', row), textsOf('.dropdown-item', row)]).toEqual([answers, entries])
    expect(row.querySelector('input')?.disabled).toBe(!menu)
  }
  screen.getByText('Party of 3')
  screen.getByText('75%')
  expect(textsOf('.guest-name a')).toEqual(['Ada Reed', 'Bo Reed', 'Cy Reed'])
})

it('offers in bulk only what the ticked guests of every page allow', async () => {
  const { sent } = await openGuests(PAGE, {
    parties: [...singles(10), ['Ada Reed', 'Bo Reed']],
    answered: upTo(12),
  })
  await turn('Next')
  await tick('Bo Reed')
  await turn('Previous')
  await tick('Guest No1')
  await press('Bulk Actions')
  expect(textsOf('footer .dropdown-item')).toEqual([NOT_COMING])

  await press(NOT_COMING)
  await screen.findByText("Are you sure you want to remove 2 guests' RSVP answers and mark as not coming?")
  await agree()
  await waitFor(() => expect(textsOf('.legend li')).toContain('No, I cannot make it (2)'))
  expect(sent('delete-for-guests')).toEqual([{ guest_ids: [12, 1] }])
  await waitFor(() => expect(screen.queryByText(/selected/)).toBeNull())
})

it('keeps the selection after a failed deletion, and updates the numbers after the last response was deleted', async () => {
  let isDown = true
  await openGuests(PAGE, {
    parties: [['Ada Reed', 'Bo Reed']],
    answered: [1, 2],
    answer: (request) => (isDown ? refusing('delete-for-groups')?.(request) : undefined),
  })
  async function deleteParty() {
    await userEvent.click(await screen.findByLabelText('Actions for Ada Reed'))
    await press(WHOLE_PARTY)
    await screen.findByText("Are you sure you want to remove Ada Reed's RSVP response?")
    await agree()
  }
  await tick('Bo Reed')
  await deleteParty()
  await screen.findByText('Sorry, there was an error. Please try again.')
  screen.getByText('1 selected')

  isDown = false
  await deleteParty()
  await screen.findByText('No responses recorded')
  screen.getByText('0%')
  expect(screen.queryByText(/selected/)).toBeNull()
})

it('deletes answers although another guest has just been the first to answer a question', async () => {
  const { guests } = await openGuests(PAGE, {
    parties: [['Ada Reed'], ['Di Stone']],
    change: (guests) => (guests.answers = { 1: { 1: 'Yes' } }),
  })
  await screen.findByText('Ada Reed')
  guests.answers = { 1: { 1: 'Yes' }, 2: { 2: 'Fish' } }
  await userEvent.click(await screen.findByLabelText('Actions for Ada Reed'))
  await press(WHOLE_PARTY)
  await agree()
  await waitFor(() => expect(guests.answers).toEqual({ 1: {}, 2: { 2: 'Fish' } }))
})

it('does not delete new answers of a guest that are not on the screen yet', async () => {
  const { guests } = await openGuests(PAGE, { parties: [['Ada Reed']], answered: [1] })
  const remove = async () => {
    await userEvent.click(await screen.findByLabelText('Actions for Ada Reed'))
    await press(WHOLE_PARTY)
    await agree()
  }
  await screen.findByText('Ada Reed')
  guests.answers = { 1: { 1: 'Yes' }, 2: { 1: 'Fish' } }
  await remove()
  await screen.findByText(/^Nothing was deleted, because these answers have changed/)
  expect(guests.answers[2]).toEqual({ 1: 'Fish' })
  await remove()
  await waitFor(() => expect(guests.answers[2]).toEqual({}))
})

it('searches names only, and comes back from the details to the same search on a page that exists', async () => {
  const { guests, arrivesAt } = await openGuests(PAGE, {
    parties: [[{ name: 'Ada Reed', email: 'guest@example.com' }], ...singles(21)],
    answered: upTo(22),
    change: ({ groups }) => (groups[21]!.guests[0]!.title = 'Dr.'),
  })
  await userEvent.type(await screen.findByLabelText('Search for a person'), 'guest')
  await userEvent.click(screen.getByLabelText('Filter'))
  await userEvent.click(screen.getByLabelText('Will attend'))
  await turn('Next')
  await turn('Next')
  screen.getByText('21-21 of 21 Guests')
  await press('Guest No21')
  await arrivesAt(`${PAGE}/22`)
  await screen.findByText('Dr. Guest No21')
  screen.getByText('Will attend')

  guests.groups.pop()
  await press('Back')
  await screen.findByText('11-20 of 20 Guests')
  expect(screen.getByLabelText<HTMLInputElement>('Search for a person').value).toBe('guest')
  await userEvent.click(screen.getByLabelText('Filter'))
  expect(screen.getByLabelText<HTMLInputElement>('Will attend').checked).toBe(true)
})

it('says that a guest is not on the list', async () => {
  await openGuests(`${PAGE}/99`, { parties: [['Ada Reed']], answered: [1] })
  await screen.findByText('Unknown Name')
  screen.getByText(/This guest is not on your guest list/)
  screen.getByRole('link', { name: 'Guest List' })
})
