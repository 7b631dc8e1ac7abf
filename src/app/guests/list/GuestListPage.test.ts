/*
 * Works through the guest list as a couple would: paging, searching, filtering, ticking guests,
 * and the bulk actions on them. The parties given to openGuestList decide the page counts and the
 * guest ids, which follow the order of the names. The selection and the search have lives of their
 * own, so several tests change one and then check what is left of the other, also after a failed
 * request or a visit to another page.
 */
import { screen, waitFor, within } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { describe, expect, it } from 'vitest'
import { keepFocus } from '@/ui/keptFocus'
import { openGuestList, press, refusing } from '@tests/support/areas/guestList'
import { useRsvpContactsStore } from '../../store/rsvp_contacts'
import { useRsvpMessagesStore } from '../../store/rsvp_messages'

const singles = (count: number) => Array.from({ length: count }, (_, index) => [`Guest No${index + 1}`])
const row = async (name: string) => within((await screen.findByText(name)).closest('li')!)
const search = async (text: string) =>
  userEvent.type(await screen.findByLabelText('Search for a person'), text)
const nextPage = async () => userEvent.click(await screen.findByLabelText('Next page'))
const menuEntries = () =>
  [...document.querySelectorAll('.dropdown-item')].map((entry) => entry.textContent.trim())

/**
 * One after the other, because ids and addresses are sent in the order of ticking.
 */
async function tick(...names: string[]) {
  for (const name of names) await userEvent.click((await row(name)).getByLabelText('Select guest'))
}

it('invites a couple without guests to add some, but not if the list could not be loaded', async () => {
  let isDown = true
  await openGuestList('', {
    parties: [],
    // isDown is read at each request, so Reload succeeds once it is false.
    answer: (request) => (isDown ? refusing('rsvp_contacts')?.(request) : undefined),
  })
  await screen.findByText('There was an error loading!')
  expect(screen.queryByText('Create your Guest List to get started')).toBeNull()
  isDown = false
  await press('Reload')
  await screen.findByText('Create your Guest List to get started')
  expect(screen.queryByText('Export Guest List')).toBeNull()
})

it('pages through a split party, and unticks only the page shown when a search begins', async () => {
  // Eleven guests at ten per page: the singles, Ada and Bo fill the first page, and Cy is alone on
  // the second, where the shorter label still counts the whole party.
  await openGuestList('', { parties: [...singles(8), ['Ada Reed', 'Bo Reed', 'Cy Reed']] })
  await screen.findByText('1-10 of 11 Guests')
  screen.getByText('PARTY OF 3')
  await userEvent.click((await row('Guest No1')).getByText('No address'))
  await nextPage()
  screen.getByText('11-11 of 11 Guests')
  screen.getByText('PTY OF 3')
  await userEvent.click(screen.getByLabelText('Select all'))
  screen.getByText('2 selected')

  // Guest No1 was ticked by a click on its row, Cy by “Select all”. The search unticks Cy, who is
  // on the page shown, and keeps No1.
  await search('zz')
  screen.getByText('0-0 of 0 Guest')
  screen.getByText('1 selected')
})

it('comes back from a guest to the same page of the same search, and starts anew after that', async () => {
  const { router, arrivesAt } = await openGuestList('', { parties: [...singles(25), ['Di Stone']] })
  await search('guest')
  await nextPage()
  // No12 is guest 12, on the second page of the 25 matches. Coming back from the guest keeps page
  // and search, while the later detour through the responses drops both.
  await userEvent.click(await screen.findByText('Guest No12'))
  await arrivesAt('/guest/guest-list/view/12')
  await press('Back')
  await screen.findByText('11-20 of 25 Guests')
  await router.push('/guest/rsvp-responses')
  await router.push('/guest/guest-list')
  await screen.findByText('1-10 of 26 Guests')
})

it('keeps its own search, even if another screen or a deletion has changed the pages', async () => {
  const { router, sent } = await openGuestList('', {
    parties: [['Ada Reed'], ['Bo Reed'], ['Cy Reed'], ['Di Stone']],
  })
  await screen.findByText('1-4 of 4 Guests')
  await router.push('/guest/guest-list/add/many')
  // Plays another screen that uses the same pagination. If this filter stayed in force, the list
  // would show Di Stone alone.
  useRsvpContactsStore().setupPagination({ textFilter: 'stone' })
  await router.push('/guest/guest-list')
  await screen.findByText('1-4 of 4 Guests')

  await search('reed')
  await tick('Bo Reed', 'Ada Reed')
  await press('Bulk Actions')
  await press('Delete Guests')
  screen.getByText('Are you sure you want to remove the 2 checked guests?')
  await press('Yes')
  await screen.findByText('1-1 of 1 Guest')
  expect(sent('delete-guests')).toEqual([{ guest_ids: [2, 1] }])
  expect(screen.queryByText('Bulk Actions')).toBeNull()
})

it('filters by kind, and keeps the search when the filter is cleared', async () => {
  await openGuestList('', {
    parties: [[{ name: 'Ada Reed', is_wedding_party: true }], ['Bo Reed'], ['Di Stone']],
  })
  await search('reed')
  await userEvent.click(screen.getByLabelText('Filter'))
  await press('Wedding/Bridal Party')
  screen.getByText('1-1 of 1 Guest')
  // Two of the three guests are left, because the search for “reed” still keeps Di Stone out.
  await press('Clear Filter')
  screen.getByText('1-2 of 2 Guests')
})

it('moves the focus to the next member of a party when its first one is deleted', async () => {
  keepFocus()
  await openGuestList('', { parties: [['Ada Reed', 'Bo Reed', 'Cy Reed'], ['Di Stone']] })
  await userEvent.click((await row('Ada Reed')).getByRole('button', { name: /^Actions/ }))
  await press('Delete Guest')
  await press('Yes')
  // When a focused element is removed, the browser drops the focus to the body, so it has to be
  // moved on purpose.
  await waitFor(() => expect(document.activeElement?.textContent).toMatch(/^Bo Reed/))
})

it('keeps guests and selection when a deletion fails', async () => {
  await openGuestList('', { parties: singles(2), answer: refusing('delete-guests') })
  await tick('Guest No1')
  await userEvent.click(screen.getByLabelText('Actions for Guest No2'))
  expect(menuEntries()).toEqual(['View Details', 'Delete Guest'])
  await press('Delete Guest')
  screen.getByText('Delete Guest?')
  await press('Yes')
  await screen.findByText('Sorry, there was an error. Please try again.')
  screen.getByText('1-2 of 2 Guests')
  screen.getByText('1 selected')
})

it('passes the selected addresses to the composer, without an abandoned draft', async () => {
  const { router } = await openGuestList('', {
    parties: [
      [{ name: 'Ada Reed', email: 'ada@example.com' }],
      [{ name: 'Bo Reed', email: 'bo@example.com' }],
    ],
  })
  const goals: string[] = []
  // push returns the new length, at least 1, so the guard returns false: the goal is noted, but
  // the navigation is cancelled and the composer does not open.
  router.beforeEach(({ path }) => !goals.push(path))
  const messages = useRsvpMessagesStore()
  messages.previewData = { subject: 'Old', body: '', can_send: true, recipients: ['cy@example.com'] }
  await tick('Bo Reed', 'Ada Reed')
  await press('Bulk Actions')
  await press('Send Message')
  expect(messages).toMatchObject({
    previewData: null,
    contactsToMessage: ['bo@example.com', 'ada@example.com'],
  })
  expect(goals).toEqual(['/guest/message-guests/new-email'])
})

describe('a new party', () => {
  const parties = [['Ada Reed', 'Bo Reed', 'Cy Reed'], ['Di Stone'], ['Ed Holm', 'Flo Holm', 'Gus <b>Holm']]
  // Ids run from 1 for Ada to 7 for Gus, so these are the whole Holm party.
  const answered = [5, 6, 7]

  // Guests who have answered do not count, and two others must remain: Di with Ed leaves one, Ed
  // with Flo none. The three Reeds already are a party, while two of them, or Ada with Di, would
  // make a new one.
  it.each([
    [['Ada Reed', 'Bo Reed', 'Cy Reed'], false],
    [['Ada Reed', 'Bo Reed'], true],
    [['Ada Reed', 'Di Stone'], true],
    [['Di Stone', 'Ed Holm'], false],
    [['Ed Holm', 'Flo Holm'], false],
  ])('of %j is offered: %s', async (names, isOffered) => {
    await openGuestList('', { parties, answered })
    await tick(...names)
    await press('Bulk Actions')
    expect(menuEntries()).toEqual(isOffered ? ['Create New Party', 'Delete Guests'] : ['Delete Guests'])
  })

  it('omits guests who have responded, and starts with the chosen main contact', async () => {
    const { sent } = await openGuestList('', { parties, answered })
    await tick('Ada Reed', 'Ed Holm', 'Flo Holm', 'Gus <b>Holm', 'Di Stone')
    await press('Bulk Actions')
    await press('Create New Party')
    // The name contains a tag, which has to appear as plain text.
    screen.getByText('Ed Holm, Flo Holm & Gus <b>Holm')
    await userEvent.click(screen.getByRole('radio', { name: 'Di Stone' }))
    await press('Create Party')
    // One pair is Ada and Di, the other Bo and Cy, who remain of the Reeds.
    await waitFor(() => expect(screen.getAllByText('PARTY OF 2')).toHaveLength(2))
    expect(sent('guests-to-new-party')).toEqual([{ candidate_id: 4, guests_to_add: [1, 4] }])
  })
})
