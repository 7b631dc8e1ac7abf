import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import PaymentsWePay from './PaymentsWePay.vue'
import { wepayEligible } from './wepayUtils'

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))

it.each([
  [7, 'Accepting payments', ['withdraw']],
  [3, 'Action required at WePay', ['Go To WePay', 'Refresh']],
  [15, 'Action required at WePay', ['Go To WePay', 'Refresh']],
  [5, 'Needs confirmation', ['resend confirmation email', 'Refresh']],
])('shows the state %d as "%s"', (valid, status, controls) => {
  openClassicPage('wepay')
  App.userData.payments.wepay.valid = valid
  const { container } = render(PaymentsWePay)
  screen.getByText(status)
  expect([...container.querySelectorAll('.wv-tile .btn')].map((one) => one.textContent?.trim())).toEqual(
    controls,
  )
})

it('follows the account from the e-mail to its end', async () => {
  vi.stubGlobal('confirm', () => true)
  const replaceHash = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  const { service, connection } = openClassicPage('wepay')
  render(PaymentsWePay)
  connection.losesLoads = true
  await press('resend confirmation email')
  await screen.findByText(/could not confirm that the e-mail was sent/)
  await press('Refresh')
  await screen.findByText('Sorry, there was an error. Please try again.')
  connection.losesLoads = false
  window.dispatchEvent(new Event('online'))
  await screen.findByText('Sent')
  await press('resend confirmation email')
  await screen.findByText('Sent')
  await press('Refresh')
  await screen.findByText('Action required at WePay')
  connection.losesChanges = true
  await press('Disable WePay')
  await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('edit/payments'))
  expect(service.couple.settings.payment_type.online_payment_type).toBeNull()
})

it('does not switch off the bank deposits that the partner has just chosen in place of WePay', async () => {
  vi.stubGlobal('confirm', () => true)
  const replaceHash = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  const { service } = openClassicPage('wepay')
  render(PaymentsWePay)
  const { payment_type } = service.couple.settings
  payment_type.online_payment_type = 'STRIPE'
  await press('Disable WePay')
  await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('edit/payments'))
  expect(payment_type.online_payment_type).toBe('STRIPE')
})

it.each([
  ['en_US', 'USD', 'US', true],
  ['en_US', 'CAD', 'US', false],
  ['en_GB', 'USD', 'US', false],
])('%s, %s, %s: can have an account there: %s', (lang, currency, country, isEligible) => {
  openClassicPage()
  const before = App.lang
  App.lang = lang
  expect(wepayEligible(currency, country)).toBe(isEligible)
  App.lang = before
})
