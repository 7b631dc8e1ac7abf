/*
 * Plays through the identity verification screen by its buttons and texts, with a stub in place of
 * the global `Stripe` and server answers set per test. `open` fixes the couple's `fraud_status`
 * and the path to go on to, and its `check` decides how the outside check ends. A test of the wait
 * changes `couple.user` afterwards, so that a later poll loads the new status.
 */
import userEvent from '@testing-library/user-event'
import { screen, waitFor } from '@testing-library/vue'
import { afterEach, expect, it, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { pasteCode } from '@tests/support/oneTimeCode'
import { fail, openSettings, press } from '@tests/support/areas/paymentScreens'

const VERIFY = '/users/verify-identity'
const CARDS = 'gifts/your-gift-cards'
const OOPS = /We weren’t able to verify/

/**
 * `next` contains slashes, so it is encoded to stay one part of the address. By default `check`
 * resolves to `{}`, without an `error`, which counts as a completed check.
 */
async function open(status: string | null, next = CARDS, more = {}) {
  const check = vi.fn(async (): Promise<{ error?: object }> => ({}))
  vi.stubGlobal('Stripe', () => ({ verifyIdentity: check }))
  const change = ({ user }: Couple) => void (user.fraud_status = status)
  return { check, ...(await openSettings(`/verification/${encodeURIComponent(next)}`, { change, ...more })) }
}

/** Completes the external identity check with fake timers. */
async function startWaiting() {
  const page = await open(null)
  // The fake clock also moves on with real time, otherwise `waitFor` could hang. It is in place
  // before the check ends, because the poll sets its interval only then.
  vi.useFakeTimers({ shouldAdvanceTime: true })
  await press('Verify Identity')
  await waitFor(() => expect(page.check).toHaveBeenCalledOnce())
  return page
}

afterEach(() => vi.useRealTimers())

it.each([CARDS, 'gifts/balance/brands', 'guest/message-guests/new-email'])(
  'goes on to %s, after the code, when the server decides at once',
  async (next) => {
    // With this status no secret comes back, so `judge` decides and the stubbed check must stay
    // unused.
    const { couple, arrivesAt, check } = await open('VERIFIED', next)
    setUpTwoFactor(couple, { method: 'EMAIL', confirmed: false })
    await press('Verify Identity')
    await pasteCode()
    await arrivesAt(`/${next}`)
    expect(check).not.toHaveBeenCalled()
  },
)

it.each([
  ['SUSPICIOUS', true],
  ['UNHEARD_OF', false],
  [null, false],
])('ends for the status %s or a failed check with the way to the dashboard', async (status, isInReview) => {
  // The review text needs `isInReview`, which `judge` sets for SUSPICIOUS. A failed check ends
  // with `end({})` and thus without that text.
  const { check, arrivesAt } = await open(status)
  check.mockResolvedValue({ error: {} })
  await press('Verify Identity')
  await screen.findByText(OOPS)
  expect(Boolean(screen.queryByText(/currently in review/))).toBe(isInReview)
  await press('Back to Dashboard')
  await arrivesAt('/dashboard')
})

it('can be started again after the couple has broken off the check', async () => {
  const { check } = await open(null)
  // This code marks a cancelled check, not a failed one: no failure is set, and the second round
  // must reach the check again.
  check.mockResolvedValue({ error: { code: 'session_cancelled' } })
  for (const times of [1, 2]) {
    await press('Verify Identity')
    await waitFor(() => expect(check).toHaveBeenCalledTimes(times))
  }
  expect(screen.queryByText(OOPS)).toBeNull()
  expect(screen.getByLabelText('Legal First Name')).toHaveProperty('disabled', false)
})

it.each([500, 504])('can be tried again after a status of %i, which is no verdict', async (status) => {
  // Neither status proves a refusal, so `verify` rethrows the error to the form. The second
  // request shows that the button still works.
  const { sent } = await open(null, CARDS, { answers: { [VERIFY]: fail(status) } })
  await press('Verify Identity')
  await screen.findByText(/could not be started/)
  await press('Verify Identity')
  await waitFor(() => expect(sent(VERIFY)).toHaveLength(2))
  expect(screen.queryByText(OOPS)).toBeNull()
})

it('is closed from the start while a review is required', async () => {
  await open('REVIEW_REQUIRED')
  await screen.findByText(OOPS)
  expect(screen.getByRole('button', { name: 'Verify Identity' })).toHaveProperty('disabled', true)
})

it('stays open when the outside check cannot start', async () => {
  const { sent } = await open(null)
  // Removed only after the page is open. The server still answers each press, hence two requests,
  // and just the outside check fails.
  vi.stubGlobal('Stripe', undefined)
  await press('Verify Identity')
  await screen.findByText(/could not be started/)
  await press('Verify Identity')
  await waitFor(() => expect(sent(VERIFY)).toHaveLength(2))
  expect(screen.queryByText(OOPS)).toBeNull()
})

it('makes up no name after a failed load, and asks for a missing one', async () => {
  // The couple's own record cannot be loaded, so the name fields start empty.
  const { sent } = await open(null, CARDS, { answers: { '/users/4711': fail(404) } })
  await userEvent.type(screen.getByPlaceholderText('Your first name'), ' Ana')
  await press('Verify Identity')
  await screen.findByText('Enter your legal last name.')
  await userEvent.type(screen.getByPlaceholderText('Your last name'), 'Silva')
  await press('Verify Identity')
  // One request in all: the press without a last name sent nothing. The space in ' Ana' is sent as
  // typed.
  await waitFor(() => expect(sent(VERIFY)).toHaveLength(1))
  expect(JSON.parse(sent(VERIFY)[0]!.body)).toEqual({ first_name: ' Ana', last_name: 'Silva' })
})

it('cancels to the gifts, not to the page that would ask again', async () => {
  const { assign } = await open(null)
  await press('Cancel')
  expect(assign).toHaveBeenCalledWith('classic-pages.html#gifts')
})

it('stays usable when an Android phone refuses the camera', async () => {
  const { alert, sent } = await open(null)
  vi.stubGlobal('device', { platform: 'Android' })
  await press('Verify Identity')
  await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining('allow camera access')))
  // The camera is asked for before `startVerification`, so a refusal leaves no request behind.
  expect([sent(VERIFY), screen.queryByText(OOPS)]).toEqual([[], null])
})

it('polls for the result after the check', async () => {
  const { couple, arrivesAt } = await startWaiting()
  // Two polls, at 10 and 20 seconds, find no result. The third one, at 30 seconds, loads the new
  // status.
  await vi.advanceTimersByTimeAsync(20_000)
  screen.getByRole('status', { name: 'Loading' })
  couple.user.fraud_status = 'STRIPE_VERIFIED'
  await vi.advanceTimersByTimeAsync(10_000)
  await arrivesAt(`/${CARDS}`)
})

it.each([
  ['the result does not come', {}],
  ['the server keeps failing', { '/users/4711': fail(404) }],
])('gives up after five minutes if %s', async (_, failures) => {
  const { couple, answers } = await startWaiting()
  Object.assign(answers, failures)
  couple.user.fraud_status = 'SUSPICIOUS'
  // The wait has 30 polls, 10 seconds apart. After 290 seconds 29 have run and no message may
  // show; the 30th, at 300 seconds, ends it. Failed loads count as polls too.
  await vi.advanceTimersByTimeAsync(290_000)
  expect(screen.queryByText(OOPS)).toBeNull()
  await vi.advanceTimersByTimeAsync(10_000)
  await screen.findByText(OOPS)
  expect(screen.queryByText(/currently in review/)).toBeNull()
})

it('starts no watch for a check that ends after the page was left', async () => {
  const { check, router, sent } = await open(null)
  let finish!: (result: object) => void
  check.mockReturnValue(new Promise((resolve) => (finish = resolve)))
  await press('Verify Identity')
  await waitFor(() => expect(check).toHaveBeenCalledOnce())
  await router.push('/dashboard')
  vi.useFakeTimers()
  finish({})
  await vi.advanceTimersByTimeAsync(30_000)
  // The single load is the one from opening the page. A running watch would have added three in
  // these 30 seconds.
  expect(sent('/users/4711')).toHaveLength(1)
})
