/*
 * Lets two guests put the same gift in their carts, has one of them pay, and checks that the other
 * is refused at checkout. On the way, the phone's Back has to close dialogs without losing the
 * cart or the scroll position. A second journey records the requests of a first load, to show that
 * the code of the cart is not among them.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { alertFrom, journey } from '@tests/browser/journey'

/**
 * Searches the dialog alone, so a button of the same name on the page behind it cannot match.
 */
const button = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true })

async function chooseCasserole(page: Page) {
  await page.goto('/site/anaandben')
  await page.getByRole('button', { name: 'Registry', exact: true }).click()
  await page.locator('li.item', { hasText: 'Cast-Iron' }).getByRole('button', { name: 'Add to Cart' }).click()
  await page.getByText('Cart Total:').waitFor()
}

journey(
  'two guests want the same gift: one gives it, the other is told',
  async ({ phone, desktop, expectedErrors }) => {
    expectedErrors.push('422')
    const top = () => phone.evaluate(() => scrollY)
    await chooseCasserole(desktop)
    await chooseCasserole(phone)
    // The phone's own Back closes the cart, not the website.
    await phone.goBack()
    await phone.getByRole('dialog').waitFor({ state: 'detached' })
    await phone.getByRole('button', { name: 'Other' }).tap()
    await phone.getByLabel('Amount', { exact: true }).waitFor()
    await phone.keyboard.type('4o0\n')
    const topBefore = await top()
    await button(phone, 'Checkout').tap()
    await phone.getByRole('button', { name: 'Give $250.00' }).waitFor()

    await phone.goBack()
    await expect.poll(top).toBe(topBefore)
    await phone.getByRole('button', { name: 'Cart (2)' }).tap()
    await button(phone, 'Checkout').tap()
    await phone.getByLabel('Your name').fill('Kim Lee')
    await phone.getByLabel('Your e-mail').fill('kim@example.com')
    await phone.getByRole('button', { name: 'Give $250.00' }).tap()
    await phone.getByText('Thank You!').waitFor()

    // The desktop filled its cart before the phone paid, so it learns of the other gift only here;
    // after the reload the page itself says so.
    expect(await alertFrom(desktop, () => button(desktop, 'Checkout').click())).toBe(
      '"Cast-Iron Casserole" has already been gifted.',
    )
    await desktop.reload()
    await desktop.getByText('This item has already been gifted!').waitFor()
  },
)

journey('a guest’s first load brings neither the cart nor the reminder', async ({ phone }) => {
  const fetched: string[] = []
  // Listening starts before the navigation, or the earliest requests would be missed.
  phone.on('request', (request) => fetched.push(request.url()))
  await phone.goto('/site/anaandben', { waitUntil: 'networkidle' })
  await phone.getByRole('button', { name: 'Registry', exact: true }).waitFor()
  expect(fetched.filter((address) => /ShopDialogs|AbandonModal|Milestone/.test(address))).toEqual([])
})
