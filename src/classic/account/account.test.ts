import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { classicAppData } from '@service/records/classic'
import type { CoupleKind } from '@service/records/profile'
import { useLocalService } from '@tests/localService'
import * as pages from '@/shell/pages'
import { App } from '../shell/app'
import { classicApiClient, formClient } from '../shell/requests/clients'
import CloseAccount from './CloseAccount.vue'
import EmailPreferences from './EmailPreferences.vue'

const openPage = vi.fn<typeof pages.openPage>()

function signIn(kind: CoupleKind, answers: (Response | undefined)[] = []) {
  const { service, requests } = useLocalService(formClient, () => answers.shift())
  service.reset({ couple: kind })
  Object.assign(App, classicAppData(service.couple, ''), { isApp: true })
  return { service, requests }
}

const theSwitch = (name: RegExp) => screen.getByRole<HTMLInputElement>('switch', { name })

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue()
  openPage.mockReset()
  vi.spyOn(pages, 'openPage').mockImplementation(openPage)
})

it.each([
  ['is refused', new Response('Try again tomorrow.'), 'Try again tomorrow.', true],
  ['fails', Response.json({ message: 'Server Error' }, { status: 500 }), 'there was an error', true],
  ['ends in another state', new Response('Result = 1'), 'Changes saved', true],
  ['works', undefined, 'Changes saved', false],
])('switching the tips off %s', async (_case, answer, message, staysOn) => {
  const { requests } = signIn('classic', [answer])
  render(EmailPreferences)
  await userEvent.click(theSwitch(/Tips/))
  await screen.findByText(new RegExp(message))
  expect(requests[0]?.body).toBe('unsubscribe=0')
  expect([theSwitch(/Tips/).checked, Boolean(App.userData.email_tips_from_wishvale)]).toEqual([
    staysOn,
    staysOn,
  ])
})

it('each kind of e-mail waits for its own answer and goes back when it fails', async () => {
  signIn('settled')
  let fail: (answer: Response) => void = () => undefined
  useLocalService(classicApiClient, async (request) => {
    if (!(await request.clone().text()).includes('travel')) return undefined as never
    return new Promise((resolve) => (fail = resolve))
  })
  render(EmailPreferences)
  await userEvent.click(theSwitch(/Travel/))
  expect(theSwitch(/Travel/).checked).toBe(false)
  await userEvent.click(theSwitch(/Partner/))
  await vi.waitFor(() => expect(App.userData.email_preferences.partner_offers).toBeTruthy())
  fail(Response.json({ message: 'No travel today.' }, { status: 422 }))
  await screen.findByText('No travel today.')
  await vi.waitFor(() => expect(theSwitch(/Travel/).checked).toBe(true))
})

it('closes the account for good, but only with a reason and when the service agrees', async () => {
  const { service } = signIn('settled', [new Response('Please withdraw your balance first.')])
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
  await vi.waitFor(() => expect(openPage).toHaveBeenCalledExactlyOnceWith('index'))
  expect(localStorage).toHaveLength(0)
  const logIn = new Request('http://localhost/login/mobile', {
    method: 'POST',
    body: new URLSearchParams({ username: service.couple.account.email, password: 'honeymoon' }),
  })
  expect((await service.fetch(logIn)).status).toBe(401)
})

it('offers help for a reason only where it fits', async () => {
  signIn('settled')
  const { unmount } = render(CloseAccount)
  await userEvent.selectOptions(screen.getByLabelText(/Why are you/), 'URL/Hashtag change')
  expect(screen.getByRole('link', { name: 'EDIT PAGE URL' }).getAttribute('href')).toBe('#share/url')
  unmount()
  signIn('pounds')
  render(CloseAccount)
  await userEvent.selectOptions(screen.getByLabelText(/Why are you/), 'URL/Hashtag change')
  expect(screen.queryByRole('link', { name: 'EDIT PAGE URL' })).toBeNull()
})
