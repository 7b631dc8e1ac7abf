import { screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, it, vi } from 'vitest'
import { openGuestList, press } from '@tests/support/areas/guestList'

const sheet = (type: string, text = 'First Name,Last Name\nZoë,Núñez', name = 'guests.csv') =>
  new File([text], name, { type })
const choose = async (file: File) =>
  userEvent.upload(await screen.findByLabelText<HTMLInputElement>('Browse'), file, { applyAccept: false })

it('accepts only spreadsheets, asks before a chosen one is discarded, and shows its guests on the list', async () => {
  const oldExcel = 'application/vnd.ms-excel'
  const ask = vi.fn(() => false)
  vi.stubGlobal('confirm', ask)
  await openGuestList('/add/many', { parties: [] })
  await choose(sheet('text/plain'))
  await choose(sheet(oldExcel, '', 'guests.xls'))
  expect(screen.getByText<HTMLButtonElement>('Save to Import').disabled).toBe(true)

  await choose(sheet(oldExcel))
  await press('Back')
  await press('Save to Import')
  await screen.findByText('Zoë Núñez')
  screen.getByText('Guest saved')
  expect(ask).toHaveBeenCalledOnce()
})

it('says on the guest list how many guests were skipped, and nowhere else', async () => {
  const { router } = await openGuestList('/add/many', { parties: [['Zoë Núñez']] })
  await choose(sheet('text/csv'))
  await press('Save to Import')
  const message = '1 line was skipped, because this guest is already on your list.'
  await screen.findByText(message)
  await router.push('/guest/rsvp-settings')
  await vi.waitFor(() => expect(screen.queryByText(message)).toBeNull())
})

it.each([
  ['Prénom,Nom\nZoë,Núñez', /needs the headings “First Name” and “Last Name”/],
  [`First Name\n${'Zoë\n'.repeat(5000)}`, /more than 5,000 rows/],
])('says why a file was rejected, and removes it, so that Back does not ask', async (text, reason) => {
  const { arrivesAt } = await openGuestList('/add/many', { parties: [] })
  await choose(sheet('text/csv', text))
  await press('Save to Import')
  await screen.findByText(reason)
  screen.getByLabelText('Browse')
  await press('Back')
  await arrivesAt('/guest/guest-list')
})

it('goes on with an import that is still running when the couple comes back', async () => {
  vi.stubGlobal('confirm', () => true)
  let release = () => {}
  const held = new Promise<Response>((resolve) => (release = () => resolve(Response.json({ data: {} }))))
  const { router, arrivesAt } = await openGuestList('/add/many', {
    parties: [],
    answer: ({ url }) => (url.endsWith('/upload-guests-bulk') ? held : undefined),
  })
  await choose(sheet('text/csv'))
  await press('Save to Import')
  await press('Back')
  await screen.findByText('Create your Guest List to get started')
  await router.push('/guest/guest-list/add/many')
  await screen.findByText('Checking the file')
  release()
  await arrivesAt('/guest/guest-list')
})

it('shows on another screen that the file was rejected', async () => {
  vi.stubGlobal('confirm', () => true)
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await openGuestList('/add/many', {
    parties: [],
    answer: ({ url }) =>
      url.endsWith('/upload-guests-bulk') ? held.then(() => new Response('', { status: 422 })) : undefined,
  })
  await choose(sheet('text/csv'))
  await press('Save to Import')
  await press('Back')
  await screen.findByText('Create your Guest List to get started')
  release()
  const news = await screen.findByRole('alert')
  expect(news.textContent).toContain('“guests.csv”: An error occurred. Please try to upload file again.')
})
