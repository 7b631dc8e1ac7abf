import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'
import { mockResponse } from '@tests/browser/serviceControl'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const setUp = (page: Page, data: object) => page.request.post('/local-service/payments', { data })

async function openSignedIn(page: Page, address: string): Promise<void> {
  await signIn(page)
  await page.goto(address)
}

async function openedBy(page: Page, button: string): Promise<Page> {
  const [opened] = await Promise.all([page.context().waitForEvent('page'), press(page, button)])
  return opened
}

journey(
  'a couple moves from the wallet to its bank account, by way of the phone’s browser',
  async ({ phone }) => {
    await openSignedIn(phone, '/registry-app.html#/edit/payments')
    await phone.getByText('My Bank Account').click()
    await press(phone, 'Funding FAQs')
    await phone.getByRole('link', { name: 'popular brands' }).click()
    await phone.getByRole('dialog', { name: 'Popular Brands' }).getByText('Harbour Air').waitFor()
    await press(phone, 'Close')
    await press(phone, 'Continue')
    await press(phone, 'OK')

    await press(await openedBy(phone, 'Verify Identity'), 'Agree and Submit')
    await phone.getByLabel('Routing Number', { exact: true }).fill('110000000')
    await phone.getByLabel('Account Number', { exact: true }).fill('000123456789')
    await phone.getByLabel('Confirm Account Number').fill('000123456789')
    await press(phone, 'Save')
    await phone.getByText('Account ending in 6789').waitFor()
    await press(phone, 'Back')
    await phone.getByRole('radio', { name: /My Bank Account.*Accepting Payments/, checked: true }).waitFor()
  },
)

journey(
  'the web site links a PayPal account in a popup, at the second try',
  async ({ desktop, expectedErrors }) => {
    expectedErrors.push('RefusedError')
    await setUp(desktop, { payment_type: { online_payment_type: null, pending_payment_type: 'paypal_cp' } })
    await openSignedIn(desktop, '/our-registry/edit/payments/paypalcp')
    await press(await openedBy(desktop, 'Activate PayPal'), 'Deny Permissions')
    await desktop.getByText('Your PayPal account was not linked.').waitFor()
    await press(await openedBy(desktop, 'Activate PayPal'), 'Grant Permissions')
    await desktop.getByText('Accepting Payments').waitFor()
  },
)

journey(
  'the identity check shows the server’s words cleaned, and runs',
  async ({ phone, expectedErrors }) => {
    expectedErrors.push('403', 'RefusedError')
    await setUp(phone, { fraud_status: null })
    await openSignedIn(phone, '/registry-app.html#/verification')
    const error = '<a href="/help" onclick="alert(1)">Write to us</a>'
    const body = { message: 'Verification blocked', error }
    await mockResponse(phone, { path: '/users/verify-identity', status: 403, body, times: 1 })
    await press(phone, 'Verify Identity')
    expect(await phone.getByRole('link', { name: 'Write to us' }).getAttribute('onclick')).toBeNull()

    await phone.reload()
    await press(phone, 'Verify Identity')
    await press(phone, 'Break Off')
    // The check can be started again.
    await press(phone, 'Verify Identity')
    await press(phone, 'Break Off')
  },
)
