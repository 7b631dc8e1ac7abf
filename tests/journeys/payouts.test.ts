import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, logIn } from '@tests/browser/journey'
import { prepareAnswer } from '@tests/browser/serviceControl'

async function wallet(page: Page) {
  const reply = await page.request.get('/local-service/payouts')
  const { data } = (await reply.json()) as { data: { balance: number; payouts: unknown[] } }
  return { balance: data.balance, payouts: data.payouts.length }
}

async function openGiftCard(page: Page) {
  await logIn(page)
  await page.goto('/registry-app.html#/gifts/balance/brands')
  await page.getByRole('article', { name: 'Fern Hotels' }).getByRole('link').click()
  await page.getByLabel('Choose Amount').pressSequentially('5x0')
  return wallet(page)
}

journey('a double tap and Enter on top of it buy one gift card', async ({ phone }) => {
  const before = await openGiftCard(phone)
  await phone.getByRole('button', { name: 'REDEEM' }).dblclick()
  await phone.keyboard.press('Enter')
  await phone.getByRole('button', { name: 'Get Gift Card Code' }).waitFor()
  expect(await wallet(phone)).toEqual({ balance: before.balance - 50, payouts: before.payouts + 1 })
})

journey('a page that is loaded anew in the middle of a payout offers no second one', async ({ phone }) => {
  const before = await openGiftCard(phone)
  await prepareAnswer(phone, { path: '/users/redemptions/redeem', afterActing: true, delay: 20_000 })
  await phone.getByRole('button', { name: 'REDEEM' }).click()
  await expect.poll(() => wallet(phone), { timeout: 10_000 }).not.toEqual(before)
  await phone.clock.install()
  await phone.reload()
  await phone.getByText('still on its way').waitFor()
  expect(await phone.getByRole('button', { name: 'REDEEM' }).count()).toBe(0)

  await phone.clock.fastForward(30_000)
  await phone.getByText('We could not confirm your request').waitFor()
  await phone.getByText(`$${before.balance - 50}`).waitFor()
})
