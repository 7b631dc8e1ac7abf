import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'
import { mockResponse } from '@tests/browser/serviceControl'

async function balanceOf(couple: Page): Promise<number> {
  const reply = await couple.request.get('/local-service/payouts')
  return ((await reply.json()) as { data: { balance: number } }).data.balance
}

async function choose(guest: Page, gift: string) {
  await guest.locator('li.item', { hasText: gift }).getByRole('button', { name: 'Add to Cart' }).click()
  await guest.getByText('Cart Total:').waitFor()
}

async function fillIn(guest: Page, message: string) {
  await guest.getByLabel('Your name').fill('Kim Lee')
  await guest.getByLabel('Your e-mail').fill('kim@example.com')
  await guest.getByLabel('A message').fill(message)
}

journey(
  'a guest gives two things, the couple opens them, and the money is there',
  async ({ desktop: guest, phone: couple, expectedErrors }) => {
    expectedErrors.push('422', '500')
    await signIn(couple)
    const balance = await balanceOf(couple)

    await guest.goto('/site/anaandben')
    await guest.getByRole('button', { name: 'Registry', exact: true }).click()
    await choose(guest, 'Surf Lesson')
    await guest.getByRole('dialog').getByRole('button', { name: 'Keep Shopping' }).click()
    await choose(guest, 'Cast-Iron')
    await guest.getByRole('dialog').getByRole('button', { name: 'Checkout', exact: true }).click()
    await guest.getByRole('button', { name: 'Give $265.00' }).click()
    await guest.getByText('Please tell the couple who you are.').waitFor()
    await fillIn(guest, 'For <b>waves</b> & stews')
    expect(await guest.locator('[aria-invalid], .wrong').count()).toBe(0)
    await mockResponse(guest, { path: '/order', method: 'POST', status: 500, afterActing: true, times: 1 })
    await guest.getByRole('button', { name: 'Give $265.00' }).dblclick()
    await guest.getByText('We could not confirm your gift.').waitFor()
    await guest.getByRole('button', { name: 'Give $265.00' }).click()
    await guest.getByText('Thank You!').waitFor()
    expect(await balanceOf(couple)).toBe(balance + 265)

    await couple.goto('/classic-pages.html#gifts')
    await couple.getByRole('link', { name: 'Open Gift: Kim Lee' }).click()
    await couple.getByText('For <b>waves</b> & stews').waitFor()
    await couple.goBack()
    const total = await couple
      .getByText('Total Money Raised')
      .locator('xpath=preceding-sibling::*')
      .innerText()
    await couple.goto('/registry-app.html#/dashboard')
    // The dashboard shows amounts without a thousands separator.
    await couple.getByText(total.replace(',', '')).first().waitFor()
  },
)

journey('a guest of the classic page promises cash', async ({ phone }) => {
  await phone.goto('/site/ruthandcarl')
  await phone.getByRole('link', { name: 'Give', exact: true }).first().tap()
  await phone.getByRole('button', { name: 'Continue' }).tap()
  await fillIn(phone, 'See you there!')
  await phone.getByText('Cash').tap()
  await phone.getByRole('button', { name: /^Give/ }).tap()
  await phone.getByText('Thank You!').waitFor()
  await phone.getByText(/Hand it to .* yourself/).waitFor()
})
