import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import * as pages from '@/shell/pages'
import { App } from '../shell/app'
import CloseAccount from './CloseAccount.vue'
import EmailPreferences from './EmailPreferences.vue'

const openPage = vi.fn<typeof pages.openPage>()

const theSwitch = (name: RegExp) => screen.getByRole<HTMLInputElement>('switch', { name })

beforeEach(() => {
  openPage.mockReset()
  vi.spyOn(pages, 'openPage').mockImplementation(openPage)
})

it.each([
  ['is refused', new Response('Try again tomorrow.'), 'Try again tomorrow.', true],
  ['fails', Response.json({ message: 'Server Error' }, { status: 500 }), 'there was an error', true],
  ['ends in another state', new Response('Result = 1'), 'Changes saved', true],
  ['works', undefined, 'Changes saved', false],
])('switching the tips off %s', async (_case, answer, message, staysOn) => {
  const { requests } = openClassicPage('classic', {
    answer: ({ method }) => (method === 'POST' ? answer : undefined),
  })
  render(EmailPreferences)
  await userEvent.click(theSwitch(/Tips/))
  await screen.findByText(new RegExp(message))
  expect(requests[0]?.body).toBe('unsubscribe=0')
  expect([theSwitch(/Tips/).checked, Boolean(App.userData.email_tips_from_wishvale)]).toEqual([
    staysOn,
    staysOn,
  ])
})

it('each switch waits for its own response and is reverted after an error', async () => {
  let fail: (answer: Response) => void = () => undefined
  const answer = async (request: Request): Promise<Response> => {
    if (!(await request.clone().text()).includes('travel')) return undefined as never
    return new Promise((resolve) => (fail = resolve))
  }
  openClassicPage('settled', { answer })
  render(EmailPreferences)
  await userEvent.click(theSwitch(/Travel/))
  expect(theSwitch(/Travel/).checked).toBe(false)
  await userEvent.click(theSwitch(/Partner/))
  await vi.waitFor(() => expect(App.userData.email_preferences.partner_offers).toBeTruthy())
  fail(Response.json({ message: 'No travel today.' }, { status: 422 }))
  await screen.findByText('No travel today.')
  await vi.waitFor(() => expect(theSwitch(/Travel/).checked).toBe(true))
})

it('shows the value on the server when the response gets lost, or that it is unknown', async () => {
  const { connection } = openClassicPage('settled')
  render(EmailPreferences)
  connection.losesChanges = true
  await userEvent.click(theSwitch(/Travel/))
  await screen.findByText('Changes saved')
  expect(theSwitch(/Travel/).checked).toBe(false)
  connection.losesLoads = true
  await userEvent.click(theSwitch(/Travel/))
  await screen.findByText(/We could not confirm your change/)
})

it('treats an ended session as a closed account when the response gets lost', async () => {
  const { service, connection } = openClassicPage('settled')
  render(CloseAccount)
  await userEvent.selectOptions(screen.getByLabelText(/Why are you/), 'Other')
  await userEvent.type(screen.getByLabelText('Comments'), 'We eloped.')
  connection.losesChanges = true
  await userEvent.click(screen.getByRole('button', { name: 'Close My Account' }))
  await vi.waitFor(() => expect(openPage).toHaveBeenCalledWith('index', {}))
  expect(service.couple.account.isClosed).toBe(true)
  expect(screen.queryByText(/error/)).toBeNull()
})

it('closes the account for good, but only with a reason and when the server agrees', async () => {
  const refusals = [new Response('Please withdraw your balance first.')]
  const { service } = openClassicPage('settled', { answer: () => refusals.shift() })
  render(CloseAccount)
  const close = screen.getByRole<HTMLButtonElement>('button', { name: 'Close My Account' })
  expect(close.disabled).toBe(true)
  await userEvent.selectOptions(screen.getByLabelText(/Why are you/), 'Other')
  expect(close.disabled).toBe(true)
  await userEvent.type(screen.getByLabelText('Comments'), 'We eloped.')

  await userEvent.click(close)
  await screen.findByText('Please withdraw your balance first.')
  expect([localStorage.getItem('token') === null, openPage.mock.calls]).toEqual([false, []])

  await userEvent.click(close)
  await vi.waitFor(() => expect(openPage).toHaveBeenCalledExactlyOnceWith('index', {}))
  expect(localStorage).toHaveLength(0)
  const logIn = new Request('http://localhost/login/mobile', {
    method: 'POST',
    body: new URLSearchParams({ username: service.couple.account.email, password: 'honeymoon' }),
  })
  expect((await service.fetch(logIn)).status).toBe(401)
})

it('offers help for a reason only where it fits', async () => {
  openClassicPage('settled')
  const { unmount } = render(CloseAccount)
  await userEvent.selectOptions(screen.getByLabelText(/Why are you/), 'URL/Hashtag change')
  expect(screen.getByRole('link', { name: 'EDIT PAGE URL' }).getAttribute('href')).toBe('#share/url')
  unmount()
  openClassicPage('pounds')
  render(CloseAccount)
  await userEvent.selectOptions(screen.getByLabelText(/Why are you/), 'URL/Hashtag change')
  expect(screen.queryByRole('link', { name: 'EDIT PAGE URL' })).toBeNull()
})
