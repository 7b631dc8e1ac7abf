/*
 * Runs the payment chooser against a local service and checks which requests a choice sends, where
 * the couple is taken and what a failure leaves on the screen. The helper `open` signs in a test
 * couple, loads its session into `WV.data`, renders the chooser and returns ways to look at the
 * traffic and at the saved payment type. Navigation and alerts are mocked, so the page stays in
 * place after a redirect and can be tapped again.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { signupStartData } from '@service/records/signup'
import { useLocalService } from '@tests/support/localService'
import { pageClient } from '@/shell/http'
import { WV } from '@/shell/session/wv'
import PaymentOptionChooser from './PaymentOptionChooser.vue'
import { choiceClient } from './usePayoutChoice'

const replace = vi.fn()
const assign = vi.fn()
const alert = vi.fn()

const DASHBOARD = 'registry-app.html#/dashboard'
const NEED_STATUS = '/users/update-need-status'
const STRIPE = '/users/payment-type/stripe'
const PENDING = '/users/pending-payment-type'

beforeEach(() => {
  vi.spyOn(window.location, 'replace').mockImplementation(replace.mockReset())
  vi.spyOn(window.location, 'assign').mockImplementation(assign.mockReset())
  vi.stubGlobal('alert', alert.mockReset())
  vi.spyOn(console, 'error').mockReturnValue()
  // Most tests run as the app, where the bank account is requested in the background. The web
  // site's test switches this off after rendering.
  WV.isApp = true
})

type Failure = Record<string, number>

/**
 * Renders the page for a couple that has not chosen yet. `failure` has the status for the first request to a path.
 */
async function open(couple: 'new' | 'new-pounds', failure: Failure = {}) {
  // Collected apart from `requests` and not emptied after the setup, so a test has to look at the
  // last entry.
  const headers: Headers[] = []
  const { service, requests } = useLocalService([choiceClient, pageClient], (request) => {
    headers.push(request.headers)
    const { pathname } = new URL(request.url)
    const status = failure[pathname]
    // A failure is used up by the first request to its path. The second tap therefore reaches the
    // service's normal answer.
    delete failure[pathname]
    if (status === undefined) return undefined
    // A 204 response must not have a body, so it cannot be made with Response.json.
    return status === 204 ? new Response(null, { status }) : Response.json({ message: 'No luck' }, { status })
  })
  service.reset({ couple })
  const { data: reply } = await choiceClient.get<{ data: Record<string, unknown> }>(
    'http://localhost:3000/our-registry',
    { headers: { Authorization: `Bearer ${localStorage.getItem('token')}` } },
  )
  // The session has to be in place before rendering, because the options depend on its country and
  // currency.
  WV.data = reply.data
  // Empties the same array that `sent` reads, so the request for the session above is not counted.
  requests.length = 0
  render(PaymentOptionChooser)
  // A couple in the US is redirected as soon as the page renders. Forgetting that call lets the
  // tests count only the redirect that follows a choice.
  replace.mockClear()
  const sent = () => requests.map(({ method, path, body }) => `${method} ${path} ${body}`.trim())
  return { service, sent, headers, payment: () => service.couple.settings.payment_type }
}

const tap = (name: string) => fireEvent.click(screen.getByRole('button', { name }))

it('offers a couple in pounds PayPal only, with its fee, and takes three taps as one', async () => {
  const { sent, payment } = await open('new-pounds')
  expect(screen.getAllByRole('article')).toHaveLength(1)
  expect(screen.getByText('2.9% + £0.30')).toBeTruthy()
  expect(screen.queryByText("I'm not sure")).toBeNull()
  // The taps are not awaited, so the second and third arrive while the first choice is still being
  // sent.
  for (let taps = 0; taps < 3; taps++) void tap('Choose PayPal')
  await waitFor(() =>
    expect(replace).toHaveBeenCalledExactlyOnceWith('registry-app.html#/edit/payments/paypalcp'),
  )
  // A successful choice never settles, so the chooser is still busy and this tap must not add a
  // request.
  await tap('Choose PayPal')
  expect(sent()).toEqual([`POST ${NEED_STATUS} {}`, `POST ${PENDING} {}`])
  expect(payment()).toMatchObject({ online_payment_type: null, pending_payment_type: 'paypal_cp' })
})

describe('a couple in the US', () => {
  it('is sent to the dashboard at once', async () => {
    useLocalService([choiceClient, pageClient])
    WV.data = { countrycode: 'US', currencycode: 'USD' }
    render(PaymentOptionChooser)
    expect(replace).toHaveBeenCalledExactlyOnceWith(DASHBOARD)
  })

  // Each row has the button, the exact requests in their order, and the payment type that the
  // service has saved afterwards.
  it.each([
    ['Choose Bank Account', [`POST ${NEED_STATUS} {}`, `GET ${STRIPE}`], 'STRIPE'],
    [
      'Choose Gift Card',
      [
        'POST /users/payment-type {"country":"US","currency":"USD","payment_type":"BALANCE"}',
        `POST ${NEED_STATUS} {"selected_option":"balance"}`,
      ],
      'BALANCE',
    ],
    ['Ok, got it', [`POST ${NEED_STATUS} {"selected_option":"not_sure"}`], 'BALANCE'],
  ])('that stays can choose: %s', async (button, requests, online_payment_type) => {
    const { sent, payment } = await open('new')
    if (button === 'Ok, got it') await tap("I'm not sure")
    await tap(button)
    await waitFor(() => expect(replace).toHaveBeenCalledExactlyOnceWith(DASHBOARD))
    expect(sent()).toEqual(requests)
    expect(payment()).toMatchObject({ online_payment_type, pending_payment_type: null })
  })
})

// A 204 counts as a failure here although it is a success in HTTP, because these choices need
// exactly 200. Only the request for the bank's page raises an alert: with the server's message for
// the 403, and with general words for the 503.
it.each([
  ['Choose PayPal', NEED_STATUS, 500, ''],
  ['Choose PayPal', NEED_STATUS, 204, ''],
  ['Choose PayPal', PENDING, 204, ''],
  ['Choose Bank Account', NEED_STATUS, 204, ''],
  ['Choose Bank Account', STRIPE, 503, 'Sorry, there was an error. Please try again.'],
  ['Choose Bank Account', STRIPE, 403, 'No luck'],
  ['Choose Gift Card', '/users/payment-type', 422, ''],
])('%s stays when %s answers %i, and can be tapped again', async (button, path, status, alerted) => {
  await open('new', { [path]: status })
  await tap(button)
  expect(await screen.findByRole('alert')).toBeTruthy()
  expect(replace).not.toHaveBeenCalled()
  expect(alert.mock.calls).toEqual(alerted ? [[alerted]] : [])
  // The same tap now succeeds, which also shows that the failed choice released the button and
  // that its error message is removed.
  await tap(button)
  await waitFor(() => expect(replace).toHaveBeenCalledOnce())
  expect(screen.queryByRole('alert')).toBeNull()
})

it('sends no stored token on the web site, and opens the server’s pages for the bank account', async () => {
  // Here the map supplies a success: the first request is answered with 200 by the test itself.
  const { headers } = await open('new', { [NEED_STATUS]: 200 })
  // Can be changed after rendering, because the choice reads it when the button is tapped.
  WV.isApp = false
  document.head.innerHTML = '<meta name="csrf-token" content="of this page">'
  await tap('Choose Bank Account')
  await waitFor(() => expect(assign).toHaveBeenCalledExactlyOnceWith(`http://localhost:3000${STRIPE}`))
  expect(headers.at(-1)?.get('X-CSRF-TOKEN')).toBe('of this page')
  // It may have ended before the cookie.
  expect(headers.at(-1)?.get('Authorization')).toBeNull()
})

it('closes the brands alone when they were opened from the questions', async () => {
  await open('new')
  // More than one option has a question with this text, so the first match is taken.
  await fireEvent.click(screen.getAllByRole('button', { name: 'How does it work?' })[0]!)
  await fireEvent.click(screen.getAllByRole('button', { name: 'popular brands' })[0]!)
  expect(await screen.findByText('Cedar & Clay')).toBeTruthy()
  await fireEvent.keyDown(document.body, { key: 'Escape' })
  expect(screen.queryByText('Cedar & Clay')).toBeNull()
  expect(screen.getByRole('dialog', { name: 'Wishvale Gift Card FAQ' })).toBeTruthy()
})

// The rows cover the three outcomes outside the US: PayPal where it is allowed, bank deposits
// where PayPal is excluded, and gifts in person where neither is possible.
it.each([
  ['MT', 'EUR', 'Choose PayPal'],
  ['CH', 'CHF', 'Choose Bank Account'],
  ['IN', 'INR', 'Continue'],
])(
  'offers a couple in %s with %s only the options that the server allows',
  (countrycode, currencycode, button) => {
    WV.data = { ...signupStartData(''), countrycode, currencycode }
    render(PaymentOptionChooser)
    // The pattern leaves out the buttons of the questions, so only the options themselves are
    // compared.
    const offers = screen.getAllByRole('button', { name: /^(Choose|Continue)/ })
    expect(offers.map((offer) => offer.textContent.trim())).toEqual([button])
  },
)
