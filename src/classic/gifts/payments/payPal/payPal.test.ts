import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import PaymentsPayPal from './PaymentsPayPal.vue'

type Account = ReturnType<typeof openClassicPage>['service']['couple']['settings']['payPalAccount']

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))

function openStep(
  account: Partial<Account>,
  answer?: NonNullable<Parameters<typeof openClassicPage>[1]>['answer'],
) {
  const page = openClassicPage('settled', { answer })
  const { payPalAccount, payment_type } = page.service.couple.settings
  Object.assign(payPalAccount, account)
  Object.assign(App.userData.payments.paypal, { step: payPalAccount.step })
  render(PaymentsPayPal)
  return { ...page, payPalAccount, payment_type }
}

it.each([false, true])(
  'leads from the e-mail address to gifts by PayPal; responses lost: %s',
  async (isLost) => {
    const { connection, payment_type, payPalAccount } = openStep({ step: 'email' })
    connection.losesChanges = isLost
    expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Save' }).disabled).toBe(true)
    await userEvent.type(screen.getByLabelText(/^Email address of/), 'ana@paypal.example')
    await press('Save')
    await screen.findByText(/ana@paypal.example/)
    // The balance stays active until PayPal is ready.
    expect(payment_type.online_payment_type).toBe('BALANCE')

    Object.assign(payPalAccount, { step: 'verify-names', isBusiness: true, hasBank: true })
    payment_type.paypalconfirmed = true
    App.userData.payments.paypal.step = 'verify-names'
    document.body.innerHTML = ''
    render(PaymentsPayPal)
    await userEvent.type(screen.getByLabelText('First name'), 'Ana')
    await userEvent.type(screen.getByLabelText('Last name'), 'Silva')
    await press('Verify')
    await screen.findByText('Verified!')
    await press('Check My Account')
    await screen.findByRole('link', { name: 'Withdraw' })
    expect(payment_type).toMatchObject({ online_payment_type: 'PAYPAL', paypalverified: true })
  },
)

it.each([
  ['the same step', 'email', 'email', false],
  ['the same step, the response lost', 'email', 'email', true],
  ['the same step at first', 'email', 'verify-email', false],
  ['a later step', 'verify-names', 'verify-names', false],
])('sends the e-mail again if the server names %s after the address', async (_, step, nextStep, isLost) => {
  const { payPalAccount, service, sent } = openStep({ step: 'email' }, async (request) => {
    if (request.url.includes('paypalverify')) return new Response('sent')
    if (!request.url.includes('payments_cc')) return undefined
    const response = await service.fetch(request)
    const reply = await response.json()
    payPalAccount.step = nextStep
    reply.paymentData.payments.paypal.step = step
    return isLost ? new Response('', { status: 502 }) : Response.json(reply)
  })
  await userEvent.type(screen.getByLabelText(/^Email address of/), 'other@paypal.example')
  await press('Save')
  await screen.findByText(/other@paypal.example/)
  for (const times of [1, 2]) {
    await press('Resend Email')
    await waitFor(() => expect(sent('paypalverify')).toHaveLength(times))
    await screen.findByText('Sent')
  }
  payPalAccount.step = 'verify-bank'
  await press('Resend Email')
  await screen.findByRole('button', { name: 'Check My Account' })
  expect(sent('paypalverify')).toHaveLength(2)
})

it.each([
  ['upgrade', /business account/],
  ['unconfirmed', /not confirmed at PayPal/],
  ['nobank', /No bank account/],
  ['<!DOCTYPE html><title>Hotel</title>', /there was an error/],
  ['{"error":"Busy"}', /there was an error/],
])('explains "%s" of the account check, and stays', async (reply, words) => {
  openStep({ step: 'verify-bank' }, ({ url }) => (url.includes('ppverify') ? new Response(reply) : undefined))
  const before = App.userData.currency
  await press('Check My Account')
  await screen.findByText(words)
  expect(App.userData.currency).toEqual(before)
  expect(screen.getByRole('button', { name: 'Check My Account' })).toBeTruthy()
})

it('does not replace the PayPal account that the partner has just entered', async () => {
  const { payPalAccount } = openStep({ step: 'email' })
  await userEvent.type(screen.getByLabelText(/^Email address of/), 'ana@paypal.example')
  Object.assign(payPalAccount, { step: 'verify-email', email: 'ben@paypal.example' })
  await press('Save')
  await screen.findByText(/ben@paypal.example/)
  expect(payPalAccount.email).toBe('ben@paypal.example')
  expect(screen.queryByRole('alert')).toBeNull()
})

it('is only for couples whom PayPal can pay', async () => {
  const replaceHash = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  openClassicPage()
  App.userData.currency.allow_credit_card = false
  render(PaymentsPayPal)
  await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('edit/payments'))
  expect(screen.queryByText('PayPal Settings')).toBeNull()
})
