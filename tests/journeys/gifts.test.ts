import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

journey('a phone reads the bank activity page by page, each from its top', async ({ phone }) => {
  await signIn(phone, 'years@example.com')
  await phone.goto('/registry-app.html#/gifts/stripe-bank-activity')
  const firstId = phone.locator('td[title]').first()
  const newest = await firstId.textContent()
  await phone.getByRole('button', { name: 'Older' }).tap()
  await expect.poll(() => firstId.textContent()).not.toBe(newest)
  await expect.poll(async () => (await firstId.boundingBox())!.y).toBeGreaterThan(60)
  expect(await phone.evaluate(() => document.documentElement.scrollWidth)).toBe(390)
})

journey('the links of a gift do not leave the screen', async ({ phone }) => {
  await signIn(phone)
  await phone.goto('/registry-app.html#/gifts')
  await phone.getByRole('link', { name: 'Send Note' }).last().tap()
  await phone.waitForURL(/#\/gifts#gifts-received$/)
  await expect.poll(() => phone.evaluate(() => scrollY)).toBeGreaterThan(844)
})
