import { fireEvent, screen, waitFor } from '@testing-library/vue'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { edit, press, section, showWebsite, type } from '@tests/support/areas/website'
import { showTime } from './showTime'

const FAILED = 'Sorry, there was an error. Please try again.'
const book = () => section('GUEST_BOOK')
const message = () => book().getByLabelText<HTMLTextAreaElement>('Message')

async function write(name = 'Grace') {
  await fireEvent.focusIn(message())
  await type('Message', '<b>Hooray</b>')
  await type('Name', name)
  await type('Email', 'grace@example.com')
}

beforeEach(() => {
  vi.stubGlobal('grecaptcha', {
    ready: (done: () => void) => done(),
    execute: async (_key: string, { action }: { action: string }) => `token-${action}`,
  })
})

it.each([
  ['2027-06-12 12:05:00', 'just now'],
  ['2027-06-12 11:00:00', '1 hour ago'],
  ['2027-06-10T11:00:00Z', '2 days ago'],
  ['2025-06-01', '2 years ago'],
  ['soon', ''],
])('says how long ago %s was', (time, words) => {
  expect(showTime(time, Date.parse('2027-06-12T12:00:00Z'))).toBe(words)
})

it('collapses the form when it is left empty, but not when the next field gets the focus', async () => {
  await showWebsite({ as: 'guest' })
  await fireEvent.focusIn(message())
  await fireEvent.focusOut(message(), { relatedTarget: book().getByLabelText('Name') })
  await fireEvent.focusOut(book().getByLabelText('Name'))
  expect([book().queryByLabelText('Name'), book().queryByRole('button')]).toEqual([null, null])
})

it('accepts a complete signature once, and shows it as text', async () => {
  const { service, sent } = await showWebsite({ as: 'guest' })
  await write(' ')
  await press('Sign')
  book().getByText('Please enter your name')
  await type('Name', 'Grace')
  await press('Sign')
  await press('Saving...')
  await book().findByText('“<b>Hooray</b>”')
  await screen.findByText('Thank you for signing our guest book!')
  expect(sent('/resources/update-guestbook')).toMatchObject([
    {
      message: '<b>Hooray</b>',
      name: 'Grace',
      email: 'grace@example.com',
      siteId: service.couple.website.site.id,
      token: 'token-guestbook_submit',
    },
  ])
  expect([message().value, book().queryByLabelText('Name')]).toEqual(['', null])
})

it.each([
  ['is down', () => Response.json({ message: 'Deadlock' }, { status: 500 })],
  ['answers something else', () => Response.json({ data: {} })],
])('keeps what the guest wrote when the server %s', async (_, reply) => {
  await showWebsite({
    as: 'guest',
    answer: ({ url }) => (url.includes('update-guestbook') ? reply() : undefined),
  })
  await write()
  await press('Sign')
  await book().findByText(FAILED)
  expect(message().value).toBe('<b>Hooray</b>')
  book().getByText('Uncle Tomás')
})

it('fails if the bot protection does not load in time', async () => {
  await showWebsite({ as: 'guest' })
  vi.stubGlobal('grecaptcha', { ready() {} })
  await write()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  await press('Sign')
  await vi.advanceTimersByTimeAsync(15_000)
  book().getByText(FAILED)
  expect(book().getByRole('button', { name: 'Sign' })).toHaveProperty('disabled', false)
})

it('lets the couple delete entries, but not sign', async () => {
  let isDown = true
  const { service } = await showWebsite({
    change: ({ websiteExtras }) => websiteExtras.guest_book.splice(1),
    answer: ({ url }) => (isDown && url.includes('trash') ? new Response('', { status: 500 }) : undefined),
  })
  expect(message().disabled).toBe(true)
  await fireEvent.click(await book().findByRole('button', { name: 'Delete guest book entry' }))
  await waitFor(() => expect(document.getElementById('toast-messages')?.textContent).toContain(FAILED))
  isDown = false
  await edit('GUEST_BOOK')
  await press('Remove Guestbook')
  await screen.findByText('No comments yet. Share your Wishvale now.')
  expect(service.couple.websiteExtras.guest_book).toEqual([])
})

it('is signed once, even if the guest tries several times without a response', async () => {
  const { service, connection } = await showWebsite({ as: 'guest' })
  const before = service.couple.websiteExtras.guest_book.length
  await write()
  Object.assign(connection, { losesChanges: true, losesLoads: true })
  await press('Sign')
  await book().findByText(/could not confirm/)
  Object.assign(connection, { losesChanges: false, losesLoads: false })
  await press('Sign')
  await book().findByText('“<b>Hooray</b>”')
  expect(service.couple.websiteExtras.guest_book).toHaveLength(before + 1)
})
