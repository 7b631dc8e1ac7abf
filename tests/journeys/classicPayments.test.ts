import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

journey(
  'a guest can use the payment option that the couple has just described',
  async ({ phone, desktop }) => {
    await signIn(phone)
    await phone.goto('/classic-pages.html#edit/payments/custom')
    await phone.getByLabel('Name of the payment option').fill('Ferry Fund')
    await phone.getByLabel('Web address (optional)').fill('ferry.example.com')
    await phone.getByLabel('Instructions for your guests').fill('Name us at the counter.')
    await button(phone, 'Save').tap()
    await phone.getByText('Changes saved').waitFor()
    // There are no unsaved changes left, so there is no question.
    await button(phone, 'Back').tap()
    await phone.getByRole('heading', { name: 'Payment Settings' }).waitFor()
    await phone.getByText('Custom Option').waitFor()

    await desktop.goto('/site/anaandben')
    await button(desktop, 'Registry').click()
    await desktop
      .locator('li.item', { hasText: 'Cast-Iron' })
      .getByRole('button', { name: 'Add to Cart' })
      .click()
    await desktop.getByRole('dialog').getByRole('button', { name: 'Checkout' }).click()
    await desktop.getByText('Name us at the counter.').waitFor()
    await desktop.getByLabel('Ferry Fund').check()
    await desktop.getByLabel('Your name').fill('Ida')
    await desktop.getByLabel('Your e-mail').fill('ida@example.com')
    await button(desktop, 'Give $210.00').click()
    await desktop.getByText('Thank You!').waitFor()
  },
)

journey(
  'the hashes of payment options that are not in use lead on, and Back leads past them',
  async ({ phone }) => {
    await signIn(phone)
    await phone.goto('/classic-pages.html#edit/greeting')
    for (const hash of ['edit/payments/online', 'edit/payments/wepay']) {
      await phone.getByRole('heading', { name: 'Greeting' }).waitFor()
      await phone.evaluate((to) => (location.hash = to), hash)
      await phone.getByRole('heading', { name: 'Payment Settings' }).waitFor()
      await phone.goBack()
    }
    await expect.poll(() => phone.url()).toContain('#edit/greeting')
  },
)
