/*
 * Runs the start of the app, from the session request to the first screen, with replies chosen by
 * path. A test sets the hash if it needs a certain screen, calls prepare, starts the app, and then
 * looks at the page, WV and the requested paths. WV, notices and the document outlive a test, so
 * beforeEach resets what the tests depend on.
 */
import { screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import * as push from '@/shell/native/pushNotifications'
import { notices } from '@/shell/roadblock/notices'
import { notePaymentSetup } from '@/shell/session/paymentSetup'
import { WV } from '@/shell/session/wv'
import { apiClient } from '../requests/apiClient'
import { loadAppUserData, startRegistryApp } from './start'

/**
 * Without an argument the body is {}, because JSON leaves out undefined values; a test below uses
 * this as a reply that holds nothing.
 */
const reply = (data?: object) => Response.json({ data })
const challenge = { tfa_required: true, redirect_to: '/login/tfa-challenge' }

function prepare(answers: Record<string, () => Response>) {
  // The answer is looked up at each request, so a test can still change the answers object after
  // prepare. Paths without an answer get empty data, so tests list only the replies they care
  // about.
  const { requests } = useLocalService(
    apiClient,
    (request) => answers[new URL(request.url).pathname]?.() ?? reply({}),
  )
  return { paths: () => requests.map(({ path }) => path) }
}

beforeEach(() => {
  document.body.innerHTML = '<div id="app"><p>Loading Content...</p></div>'
  window.location.hash = ''
  sessionStorage.clear()
  window.scrollTo = vi.fn<() => void>()
  notices.roadblock = undefined
  Object.assign(WV, { isApp: true, user_id: undefined, needs_setup: undefined, mfa_method: undefined })
  vi.spyOn(push, 'initPushNotifications').mockResolvedValue()
  for (const method of ['log', 'error', 'debug'] as const) vi.spyOn(console, method).mockReturnValue()
})

it('opens on the screen of the address, with the session and the user', async () => {
  window.location.hash = '#/edit/payments'
  const { paths } = prepare({ '/our-registry': () => reply({ user_id: 4711, currency: '$' }) })
  await loadAppUserData()
  expect(WV.currency).toBe('$')
  expect(screen.getByRole('heading', { level: 1 }).textContent).toBe('Payment Settings')
  expect(push.initPushNotifications).toHaveBeenCalledOnce()
  await vi.waitFor(() => expect(paths()).toContain('/users/resources/users/4711'))
})

it('requests the data of the first screen once, before rendering', async () => {
  window.location.hash = '#/travel-deals'
  const deals = '/users/resources/travel-deals'
  const { paths } = prepare({
    '/our-registry': () => reply({ user_id: 4711 }),
    [deals]: () => reply({ travel_hub_deals: [], travelhub_destinations: [], traveldeals_types: [] }),
  })
  await loadAppUserData()
  await screen.findByText(/unable to find any travel deals/)
  // The screen is in the needs table of firstScreen.ts, so its data can be requested right after
  // the session, ahead of the user.
  expect(paths().slice(0, 2)).toEqual(['/our-registry', deals])
  await vi.waitFor(() => expect(paths()).toContain('/users/resources/users/4711'))
  // By now the screen has rendered, so a second request from its own load would be in the list.
  expect(paths().filter((path) => path === deals)).toHaveLength(1)
})

it('asks for the code before anything else is shown or started', async () => {
  const { paths } = prepare({
    '/our-registry': () => reply({ ...challenge, user_id: 4711 }),
    '/login/tfa-challenge': () => reply({ mfa_method: 'EMAIL', user_id: 4711 }),
  })
  // Both replies carry a user_id, and codeFirst opens all pages once WV.user_id is set. The id
  // sent along with the challenge must therefore not start the app, which the exact list of two
  // requests confirms.
  await loadAppUserData()
  expect(window.location.hash).toBe('#/login/tfa-challenge')
  expect(WV).toMatchObject({ mfa_method: 'EMAIL' })
  expect(screen.queryByRole('navigation')).toBeNull()
  expect(push.initPushNotifications).not.toHaveBeenCalled()
  expect(paths()).toEqual(['/our-registry', '/login/tfa-challenge'])
})

it('redirects a couple without payments to the payment set-up', async () => {
  const leave = vi.spyOn(window.location, 'replace').mockReturnValue()
  prepare({ '/our-registry': () => reply({ user_id: 4711, needs_setup: true, tfa_required: true }) })
  await loadAppUserData()
  expect(leave).toHaveBeenCalledExactlyOnceWith('payment-setup.html')
  expect(JSON.parse(localStorage.getItem('appData')!)).toMatchObject({ user_id: 4711, isApp: true })
})

it('does not send a couple back to the payment set-up, even if the server goes on asking for it', async () => {
  const leave = vi.spyOn(window.location, 'replace').mockReturnValue()
  prepare({ '/our-registry': () => reply({ user_id: 4711, needs_setup: '1' }) })
  notePaymentSetup()
  await loadAppUserData()
  expect(leave).not.toHaveBeenCalled()
})

it('starts with what it can use of odd session data', async () => {
  const leave = vi.spyOn(window.location, 'replace').mockReturnValue()
  // The string '0' is truthy in JavaScript, so a plain truth test would open the payment set-up or
  // the code page. Other values are converted where possible: '200.00' becomes 200, and { 0:
  // 'Ana', 2: null } becomes ['Ana', ''], with the gap closed and null as an empty name.
  const odd = {
    ...{ user_id: '4711', needs_setup: '0', tfa_required: '0', redirect_to: '/login/tfa-challenge' },
    ...{
      main_url: null,
      currency: null,
      user: [],
      registrant_names: { 0: 'Ana', 2: null },
      siteProtected: 1,
    },
    ...{ memeStamps: 'none', maximum_amount: '200.00', cdn: 7 },
  }
  prepare({ '/our-registry': () => reply(odd) })
  await loadAppUserData()
  expect(screen.getByRole('navigation', { name: 'Main' })).toBeTruthy()
  expect(leave).not.toHaveBeenCalled()
  expect(WV).toMatchObject({
    ...{ main_url: 'https://www.wishvale.example', registrant_names: ['Ana', ''], siteProtected: true },
    ...{ currency: undefined, user: undefined, memeStamps: undefined, maximum_amount: 200, cdn: '7' },
  })
})

it.each([
  ['the server fails', { '/our-registry': () => new Response('', { status: 500 }) }],
  ['the reply holds nothing', { '/our-registry': () => reply() }],
  [
    'the challenge fails',
    {
      '/our-registry': () => reply(challenge),
      '/login/tfa-challenge': () => new Response('', { status: 500 }),
    },
  ],
])('covers the page when %s; Retry starts again', async (_case, failing) => {
  const answers: Record<string, () => Response> = { ...failing }
  prepare(answers)
  await expect(loadAppUserData()).rejects.toThrow()
  expect(screen.queryByRole('navigation')).toBeNull()
  // prepare holds this same object, so the retry gets the new reply. In the challenge case the
  // second path still fails, but is no longer asked for. The copy made above keeps the test table
  // unchanged.
  answers['/our-registry'] = () => reply({ user_id: 4711 })
  await notices.roadblock!.retry()
  expect(screen.getByRole('navigation', { name: 'Main' })).toBeTruthy()
})

it('never shows again what the browser has kept of a couple that may have signed out', async () => {
  const reload = vi.spyOn(window.location, 'reload').mockReturnValue()
  prepare({})
  await startRegistryApp()
  // A pageshow event with persisted set means that the browser brought the page back from its
  // back/forward cache without running its scripts again. An ordinary load has it false and must
  // not reload, or the page would reload forever.
  window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: false }))
  expect(reload).not.toHaveBeenCalled()
  window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))
  expect(reload).toHaveBeenCalledOnce()
})
