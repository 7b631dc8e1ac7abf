/*
 * Plays through the page `/edit/payments`: which payment types it offers, how it shows their
 * status, and what a change of type sends and where it leads. `given` writes a state into the
 * couple's settings before the page loads, and `open` hands it to `openSettings`. The tables check
 * what is on the screen; the later tests press buttons and compare requests, route and stored
 * settings. Entries in `answers` replace server responses, also in the middle of a test.
 */
import userEvent from '@testing-library/user-event'
import { screen, waitFor } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { setAttribute } from '@service/records/attributes'
import type { Couple } from '@service/records/couple'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { pasteCode } from '@tests/support/oneTimeCode'
import { fail, openSettings, press, settled } from '@tests/support/areas/paymentScreens'
import { untilQuiet } from '@tests/support/localService'
import { productAnalytics } from '@/platform/tracking/analytics'
import type { PaymentIssue, PaymentType, StripeSettings } from '@/shell/records/payments'

const CHANGE = '/users/payment-type'
const PENDING = '/users/pending-payment-type'

/**
 * The fields of the payment type stand at the top level, those of the other two records under
 * `stripe` and `issue`. Whatever is left out keeps the value of the default couple, who has the
 * wallet, in US dollars.
 */
interface State extends Partial<PaymentType> {
  stripe?: Partial<StripeSettings>
  issue?: Partial<PaymentIssue>
}

const given =
  ({ stripe, issue, ...payment }: State) =>
  ({ settings }: Couple) => {
    Object.assign(settings.payment_type, payment)
    Object.assign(settings.stripe, stripe)
    // Read after the assignment above, so that an issue belongs to the type the state has just
    // set: 'PAYPAL_CP' gives 'paypal_cp', and null gives ''. A `payment_type` within `issue` would
    // still win, as `issue` is spread last.
    const payment_type = settings.payment_type.online_payment_type?.toLowerCase() ?? ''
    if (issue)
      settings.payment_issues.push({ payment_type, status: '', affected_action: '', data: {}, ...issue })
  }
/**
 * `more` comes last, so a `change` in it would replace the one made from `state`.
 */
const open = (state: State = {}, more = {}) =>
  openSettings('/edit/payments', { change: given(state), ...more })

/**
 * Reduces each card to one word, in the order of the screen. A card with none of the three words
 * makes the test fail, since `exec` then returns null.
 */
const cards = () =>
  screen
    .queryAllByRole('radio')
    .map((card) => /Bank|Wallet|PayPal/.exec(card.closest('label')!.textContent)![0])
/**
 * `getByRole` throws unless exactly one radio button is checked, so each use also tests that.
 */
const selectedCard = () => screen.getByRole('radio', { checked: true }).closest('label')!.textContent
/**
 * The result follows the order of this list, not that of the screen.
 */
const buttons = () =>
  ['Continue', 'PayPal Settings', 'Funding FAQs'].filter((name) => screen.queryByRole('button', { name }))

/**
 * Stops at the dialog that follows, so that each test can confirm it, close it or paste a code
 * first.
 */
async function choose(card: RegExp) {
  await userEvent.click(screen.getByRole('radio', { name: card }))
  await press('Continue')
}

const britain = { countrycode: 'GB', currencycode: 'GBP' }
/**
 * Sets the type to null, unlike `britain`, which is combined with a type in each row.
 */
const mexico = { countrycode: 'MX', currencycode: 'MXN', online_payment_type: null }
const bank = { online_payment_type: 'STRIPE' }
/**
 * Completes the account for `stripe`. `bank` without it shows 'Needs Attention'.
 */
const working = { external_account: true, charges_enabled: true }

// A row holds the state, the cards, the buttons and whether 'Cash / Checks' is shown. PayPal is an
// extra card for couples in the US or Britain who already use it: the default couple sees Bank and
// Wallet, the same couple with 'PAYPAL' sees all three.
it.each<[State, string[], string[], boolean]>([
  [{}, ['Bank', 'Wallet'], [], true],
  [{ ...bank, usecash: false }, ['Bank', 'Wallet'], ['Continue', 'Funding FAQs'], false],
  [{ online_payment_type: 'PAYPAL' }, ['Bank', 'Wallet', 'PayPal'], ['PayPal Settings'], true],
  [{ online_payment_type: 'PAYPAL_CP' }, ['Bank', 'Wallet', 'PayPal'], ['Continue'], true],
  [{ ...britain, ...bank }, ['Bank'], ['Continue'], false],
  [{ ...britain, online_payment_type: 'PAYPAL_CP' }, ['Bank', 'PayPal'], ['Continue'], false],
  [mexico, ['PayPal'], [], true],
  [{ countrycode: 'JP', currencycode: 'JPY', online_payment_type: null }, [], [], true],
  [{ currencycode: 'XXX', online_payment_type: null }, [], [], true],
])('offers what %o allows', async (state, offered, actions, hasOffline) => {
  await open(state)
  expect([cards(), buttons(), Boolean(screen.queryByText('Cash / Checks'))]).toEqual([
    offered,
    actions,
    hasOffline,
  ])
})

// A row holds the state, a pattern for the selected card and a notice from anywhere on the page.
// `textContent` joins neighbouring elements without a space, hence '0%options' and '2.9%+ $0.30'.
// The patterns also fix the order, with the fee before the badge.
it.each<[State, RegExp, string]>([
  [{}, /0%options.*Accepting Payments/, 'Your funds will accumulate'],
  [{ ...bank, stripe: working }, /2\.9%\+ \$0\.30.*Accepting Payments/, 'Not eligible for the'],
  [bank, /Needs Attention/, 'Please complete your bank account settings'],
  [{ ...bank, stripe: { ...working, in_review: true } }, /Approval Pending/, 'up to 24 hours'],
  [{ ...britain, ...bank }, /within 5 business days.*£0\.20.*Payments Disabled/, 'URGENT! Your wishvale'],
  [{ ...britain, ...bank, stripe: { payout_failed: true } }, /Payments Disabled/, 'Your withdrawal failed'],
  [{ ...britain, ...bank, stripe: { ...working, in_review: true } }, /Approval Pending/, 'one business day'],
  [{ online_payment_type: 'PAYPAL' }, /Needs Attention/, 'Click Continue to link'],
  [
    { issue: { data: { 'pending.issues': true, errant_fields: true } } },
    /Approval Pending/,
    'up to 24 hours',
  ],
  [
    { issue: { data: { additional_documents_required: true } } },
    /Needs Attention/,
    'additional documentation',
  ],
  [
    { online_payment_type: 'PAYPAL_CP', issue: { status: 'CURRENT', affected_action: 'PAYMENTS' } },
    /\$0\.49\*.*Payments Disabled/,
    'visit your PayPal settings',
  ],
  [
    { online_payment_type: '', pending_payment_type: 'paypal_cp' },
    /PayPal.*Needs Attention/,
    'Please link your PayPal',
  ],
])('shows the status of %o', async (state, card, notice) => {
  await open(state)
  expect(selectedCard()).toMatch(card)
  expect(document.body.textContent).toContain(notice)
})

describe('a change', () => {
  it('leads from the older PayPal type to the bank page, and from there back to the wallet', async () => {
    const track = vi.spyOn(productAnalytics, 'track')
    const { couple, arrivesAt, sent, assign } = await open({ online_payment_type: 'PAYPAL' })
    await choose(/Bank/)
    await press('OK')
    await arrivesAt('/edit/payments/stripe')
    expect(JSON.parse(sent(CHANGE)[0]!.body)).toEqual({
      country: 'US',
      currency: 'USD',
      payment_type: 'STRIPE',
    })
    expect(track).toHaveBeenCalledWith('Updated Payment Type', { From: 'PAYPAL', To: 'STRIPE' })

    await press('Back')
    // The way back has to load the page again before a card can be chosen.
    await screen.findByRole('radio', { name: /Wallet/ })
    await choose(/Wallet/)
    await press('OK')
    await screen.findByText('Changes saved')
    expect([couple.settings.payment_type.online_payment_type, buttons()]).toEqual(['BALANCE', []])
    expect(assign).not.toHaveBeenCalled()
  })

  it('leaves PayPal pending only once it is accepted', async () => {
    const { answers, alert, sent, arrivesAt, couple } = await open(mexico)
    answers[CHANGE] = fail(422, { message: 'Not in your country.' })
    await choose(/PayPal/)
    await press('OK')
    await waitFor(() => expect(alert).toHaveBeenCalledWith('Not in your country.'))
    // The pending type is sent in a request of its own, which must not go out when the change
    // itself is refused.
    expect(sent(PENDING)).toEqual([])

    // Without the entry the service answers normally again, so the same choice now succeeds.
    delete answers[CHANGE]
    await press('Continue')
    await press('OK')
    await arrivesAt('/edit/payments/paypalcp')
    await screen.findByRole('button', { name: 'Activate PayPal' })
    expect([sent(PENDING).length, couple.settings.payment_type.pending_payment_type]).toEqual([
      1,
      'paypal_cp',
    ])
  })

  it('shows the data on the server if the response gets lost', async () => {
    const { answers, alert, loseAnswer } = await open(bank)
    answers[CHANGE] = fail(502)
    await choose(/Wallet/)
    await press('OK')
    await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining('was not changed')))
    // Here the change is stored although its response fails, so the page can report success only
    // from the data it loads afterwards. The one alert is from the 502 before.
    answers[CHANGE] = loseAnswer
    await press('Continue')
    await press('OK')
    await screen.findByText('Changes saved')
    expect(alert).toHaveBeenCalledOnce()
  })

  it('is sent once, and leads nowhere after the page was left', async () => {
    const { hold, router, sent, couple } = await open()
    // Keeps the response back until `release` is called, so that the test can press again and
    // leave the page in the meantime.
    const release = hold(CHANGE)
    await choose(/Bank/)
    await press('OK')
    await press('Working')
    expect(screen.queryByRole('dialog')).toBeNull()
    await router.push('/dashboard')
    release()
    // The first request is the load on opening, the second the one after the change. Waiting for
    // it makes sure that the change was carried through before the route is compared.
    await waitFor(() => expect(sent('/payment_type')).toHaveLength(2))
    await untilQuiet()
    expect([router.currentRoute.value.path, sent(CHANGE).length]).toEqual(['/dashboard', 1])
    expect(couple.settings.payment_type.online_payment_type).toBe('STRIPE')
  })

  it('asks for the code, starts anew without it, and asks again when it has run out', async () => {
    const { couple, arrivesAt, sent } = await openSettings('/edit/payments', {
      change: (couple) => setUpTwoFactor(couple, { method: 'EMAIL', confirmed: false }),
    })
    await choose(/Bank/)
    await press('Close')
    // Closing the request for the code drops the choice, and the card in force is selected again.
    await waitFor(() => expect(selectedCard()).toContain('Wallet'))

    await choose(/Bank/)
    await pasteCode()
    await screen.findByText(/ONLY FUTURE GIFTS/)
    // Withdraws the confirmation while the dialog is open. The first request is then refused, a
    // new code is asked for, and the second request goes through, which makes two.
    setUpTwoFactor(couple, { confirmed: false })
    await press('OK')
    await pasteCode()
    await press('OK')
    await arrivesAt('/edit/payments/stripe')
    expect(sent(CHANGE)).toHaveLength(2)
  })
})

it('does not mention PayPal to a couple with a payment type that is no longer offered', async () => {
  await open({ online_payment_type: 'WEPAY' })
  expect(cards()).toEqual(['Bank', 'Wallet'])
  expect(document.body.textContent).not.toContain('PayPal')
})

it('opens a pending PayPal account without a change', async () => {
  const { arrivesAt, sent } = await open({ online_payment_type: null, pending_payment_type: 'paypal_cp' })
  await press('Continue')
  await arrivesAt('/edit/payments/paypalcp')
  // A pending account needs no dialog and no new request, since its type is already noted.
  expect(sent(CHANGE)).toEqual([])
})

it.each<[State, string[], string]>([
  [{ online_payment_type: 'PAYPAL' }, ['PayPal Settings'], 'paypal'],
  [{ online_payment_type: 'PAYPAL', issue: { data: { reset_kyc: true } } }, ['Enable Withdrawals'], 'paypal'],
  [{}, ['Configure Custom Option', 'OK'], 'custom'],
  [{ ...mexico, usecash: false }, ['Configure Cash / Checks'], 'offline'],
])('redirects %o to the classic pages', async (state, presses, page) => {
  const { assign } = await open(state)
  // One after the other, because a button such as 'OK' appears only after the press before it.
  for (const name of presses) await press(name)
  await waitFor(() =>
    expect(assign).toHaveBeenCalledExactlyOnceWith(`classic-pages.html#edit/payments/${page}`),
  )
})

it('offers only "Reload" after a failed load', async () => {
  // A failed load of the issues alone is enough to hide the cards, even if the other data arrived.
  const { answers } = await open({}, { answers: { '/payment_issues': fail(500) } })
  expect(cards()).toEqual([])
  delete answers['/payment_issues']
  await press('Reload')
  await settled()
  expect(selectedCard()).toContain('Wallet')
})

it.each([true, false])(
  'announces the fee-free wallet until the web site has noted it (app: %s)',
  async (isApp) => {
    const change = ({ attributes }: Couple) => setAttribute(attributes, 'PAYPAL_CONVERTED')
    const { sent } = await openSettings('/edit/payments', { change, isApp })
    await screen.findByText('Your Payments are Now Fee-Free!')
    await press('Close')
    // On the web, closing the dialog is reported once. In the app nothing is sent, but the dialog
    // closes all the same.
    await waitFor(() => expect(sent('popup-viewed')).toHaveLength(isApp ? 0 : 1))
    expect(screen.queryByRole('dialog')).toBeNull()
  },
)
