import { screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { isAwaited, noteAwaited } from '@/shell/native/awaitedReturn'
import { handleDeepLink } from '@/shell/native/deepLinks'
import { fail, openSettings, press, returnByLink, settled } from '@tests/support/areas/paymentScreens'
import { usePaymentTypeStore } from '../../../store/payment_type'

const PAGE = '/edit/payments/paypalcp'
const RETURN = 'paypalCpOnboardReturn'
const RETURN_LINK =
  'https://www.wishvale.example/users/settings/payments/paypal-cp/onboard-return?visit=1&outcome=good'

function pending({ settings }: Couple) {
  Object.assign(settings.payment_type, { online_payment_type: null, pending_payment_type: 'paypal_cp' })
}

const linked =
  (issue?: object) =>
  ({ settings }: Couple) => {
    settings.payment_type.online_payment_type = 'PAYPAL_CP'
    settings.paypal = { merchant_id: 'M1', email: 'pay@example.com' }
    if (issue)
      settings.payment_issues.push({
        payment_type: 'paypal_cp',
        status: '',
        affected_action: '',
        data: issue,
      })
  }

it('links the account if the phone has ended the app meanwhile, but only after a visit to PayPal', async () => {
  const { assign, router } = await openSettings('/dashboard', {
    change(couple) {
      pending(couple)
      couple.settings.openVisits.push('1')
    },
  })
  handleDeepLink(RETURN_LINK)
  expect(assign).not.toHaveBeenCalled()
  noteAwaited(RETURN)
  handleDeepLink(RETURN_LINK)
  expect(assign).toHaveBeenCalledExactlyOnceWith(`registry-app.html#${PAGE}`)
  await router.push(PAGE)
  await screen.findByText('Accepting Payments')
  await waitFor(() => expect(isAwaited(RETURN)).toBe(false))
})

it('shows the account that the partner has linked since the last visit', async () => {
  const { couple, router } = await openSettings(PAGE, { change: pending })
  await router.push('/dashboard')
  linked()(couple)
  await router.push(PAGE)
  await screen.findByText('pay@example.com')
})

it('still awaits the link after the page was shown again', async () => {
  const { router, sent } = await openSettings('/dashboard', { change: pending })
  noteAwaited(RETURN)
  await router.push(PAGE)
  await screen.findByRole('button', { name: 'Activate PayPal' })
  await router.push('/dashboard')
  handleDeepLink(RETURN_LINK)
  await waitFor(() => expect(sent('/onboard-return')).toHaveLength(1))
})

it('redirects a couple without PayPal, but only once that is known', async () => {
  const { router, answers, arrivesAt } = await openSettings(PAGE, { answers: { '/payment_type': fail(500) } })
  expect(router.currentRoute.value.path).toBe(PAGE)
  delete answers['/payment_type']
  await press('Reload')
  await arrivesAt('/edit/payments')
})

it('shows an error after a rejected return, and handles the next one', async () => {
  const { open, sent } = await openSettings(PAGE, { change: pending })
  await press('Activate PayPal')
  await waitFor(() => expect(open).toHaveBeenCalledOnce())
  returnByLink(RETURN, open.mock.lastCall![0], 'refused')
  await screen.findByText('No permissions were granted.')

  await press('Activate PayPal')
  await waitFor(() => expect(open).toHaveBeenCalledTimes(2))
  returnByLink(RETURN, open.mock.lastCall![0], 'good')
  await screen.findByText('Accepting Payments')
  expect([sent('/onboard-return').length, screen.queryByRole('alert')]).toEqual([2, null])
})

it.each([
  ['/onboard-return', 'Accepting Payments'],
  ['/paypal_cp_settings', 'There was an error loading!'],
])('after a successful return whose response is lost, %s shows: %s', async (path, text) => {
  const { open, answers, loseAnswer } = await openSettings(PAGE, { change: pending })
  await press('Activate PayPal')
  await waitFor(() => expect(open).toHaveBeenCalledOnce())
  answers[path] = loseAnswer
  returnByLink(RETURN, open.mock.lastCall![0], 'good')
  await screen.findByText(text)
  await settled()
  expect(screen.queryByText(/We’re sorry/)).toBeNull()
})

it.each([
  ['the account is linked', pending, 'good', 'Accepting Payments'],
  ['the permission is granted again', linked({ permissions_revoked: true }), 'good', 'Accepting Payments'],
  ['the couple has broken it off', pending, 'broken-off', /^To receive gift payments/],
])('takes the page for browsers as a response to the return: %s', async (_, change, outcome, text) => {
  const { open, answers, loseAnswer, sent } = await openSettings(PAGE, { change })
  await press('Activate PayPal')
  await waitFor(() => expect(open).toHaveBeenCalledOnce())
  answers['/onboard-return'] = (request) =>
    loseAnswer(request).then(() => new Response('<!DOCTYPE html><title>Back to Wishvale</title>'))
  returnByLink(RETURN, open.mock.lastCall![0], outcome)
  await waitFor(() => expect(sent('/payment_type').length).toBeGreaterThan(1))
  await settled()
  await screen.findByText(text)
  expect(screen.queryByRole('alert')).toBeNull()
})

it('treats a return that the browser has sent twice as successful', async () => {
  const { open, answers, loseAnswer } = await openSettings(PAGE, { change: pending })
  await press('Activate PayPal')
  await waitFor(() => expect(open).toHaveBeenCalledOnce())
  answers['/onboard-return'] = (request) => loseAnswer(request).then(fail(410))
  returnByLink(RETURN, open.mock.lastCall![0], 'good')
  await screen.findByText('Accepting Payments')
  await settled()
  expect(screen.queryByRole('alert')).toBeNull()
})

it('handles the return while another screen is open, and stays there', async () => {
  const { open, router } = await openSettings(PAGE, { change: pending })
  await press('Activate PayPal')
  await waitFor(() => expect(open).toHaveBeenCalledOnce())
  await router.push('/dashboard')
  returnByLink(RETURN, open.mock.lastCall![0], 'good')
  await waitFor(() => expect(usePaymentTypeStore().isPaypalCP).toBe(true))
  expect(router.currentRoute.value.path).toBe('/dashboard')
})

it('on the web site listens to its own popup only, also when that has closed', async () => {
  const { open, couple, sent, answers } = await openSettings(PAGE, { change: pending, isApp: false })
  const popup = { closed: false, focus: vi.fn() }
  const say = (source: unknown, data = 'WV PayPal onboarding complete') =>
    dispatchEvent(Object.assign(new Event('message'), { source, data }))
  await press('Activate PayPal')
  screen.getByText(/allow pop-ups/)
  open.mockClear().mockReturnValue(popup)
  await press('Activate PayPal')
  await press('Activate PayPal')
  expect([open.mock.calls.length, popup.focus.mock.calls.length]).toEqual([1, 1])

  linked()(couple)
  say(window)
  say(popup, 'hello')
  await settled()
  expect(sent('/paypal_cp_settings')).toHaveLength(1)
  popup.closed = true
  answers['/paypal_cp_settings'] = fail(504)
  say(popup)
  await screen.findByText(/could not confirm/)
  delete answers['/paypal_cp_settings']
  dispatchEvent(new Event('online'))
  await screen.findByText('pay@example.com')
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull())
})

it('refreshes the issues, and disconnects even if the answer is lost', async () => {
  const { answers, loseAnswer, arrivesAt } = await openSettings(PAGE, { change: linked({}) })
  await press('Refresh PayPal Account Status')
  await screen.findByRole('link', { name: 'Login' })

  answers['/paypal-cp'] = fail(422, {
    error: { title: 'Refused', errors: [{ message: 'A gift is under way.' }] },
  })
  await press('Disconnect')
  await screen.findByText('A gift is under way.')
  answers['/paypal-cp'] = loseAnswer
  await press('Disconnect')
  await arrivesAt('/edit/payments')
})

it('does not disconnect the account that the partner has just linked', async () => {
  const { couple } = await openSettings(PAGE, { change: linked() })
  couple.settings.paypal.email = 'ben@example.com'
  await press('Disconnect')
  await screen.findByText(/^Another PayPal account has been linked .* nothing was disconnected/)
  screen.getByText('ben@example.com')
  expect(couple.settings.paypal.merchant_id).toBe('M1')
})

it('shows no account as linked while nobody knows whether it was disconnected', async () => {
  const { answers, loseAnswer } = await openSettings(PAGE, { change: linked() })
  answers['/paypal-cp'] = (request) => {
    answers['/paypal_cp_settings'] = fail(404)
    return loseAnswer(request)
  }
  await press('Disconnect')
  await screen.findByText(/could not confirm/)
  await screen.findByRole('button', { name: 'Reload' })
  expect(screen.queryByText('Accepting Payments')).toBeNull()
})

it('asks for the permission again when it was withdrawn', async () => {
  await openSettings(PAGE, { change: linked({ permissions_revoked: true }) })
  screen.getByRole('button', { name: 'Activate PayPal' })
  expect([screen.queryByRole('link'), screen.queryByText('Action Required:')]).toEqual([null, null])
})
