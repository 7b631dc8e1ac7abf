import type { Page, Route } from 'playwright-core'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'
import { mockResponse } from '@tests/browser/serviceControl'

async function wallet(page: Page) {
  const reply = await page.request.get('/local-service/payouts')
  const { data } = (await reply.json()) as { data: { balance: number; payouts: unknown[] } }
  return { balance: data.balance, payouts: data.payouts.length }
}

async function openGiftCard(page: Page) {
  await signIn(page)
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

journey('a connection that breaks after the tap buys one gift card', async ({ phone }) => {
  const before = await openGiftCard(phone)
  // The browser repeats the request by itself, without telling the page.
  await mockResponse(phone, { path: '/users/redemptions/redeem', cutConnection: true, times: 1 })
  await phone.getByRole('button', { name: 'REDEEM' }).click()
  await phone.getByRole('button', { name: 'Get Gift Card Code' }).waitFor()
  expect(await wallet(phone)).toEqual({ balance: before.balance - 50, payouts: before.payouts + 1 })
})

journey('a payout goes on without its page, and every tab knows of it', async ({ phone }) => {
  const before = await openGiftCard(phone)
  const otherTab = await phone.context().newPage()
  await otherTab.goto(phone.url())
  await otherTab.getByLabel('Choose Amount').fill('50')
  await mockResponse(phone, { path: '/users/resources/*redemptions*', delay: 3000 })
  await mockResponse(phone, { path: '/users/redemptions/redeem', afterActing: true, delay: 20_000 })
  await phone.getByRole('button', { name: 'REDEEM' }).click()
  await otherTab.getByText('We are checking whether it was made').waitFor()
  await otherTab.getByRole('button', { name: 'REDEEM' }).click({ force: true })
  await phone.close()

  await otherTab.getByText(/is being processed|was submitted/).waitFor()
  await otherTab.getByText(`$${before.balance - 50}`).waitFor()
  expect(await wallet(otherTab)).toEqual({ balance: before.balance - 50, payouts: before.payouts + 1 })
})

journey(
  'a payout of another tab is named, even if it was made while the history was loading',
  async ({ phone }) => {
    const before = await openGiftCard(phone)
    const otherTab = await phone.context().newPage()
    await otherTab.goto(phone.url())
    await otherTab.getByLabel('Choose Amount').fill('50')
    const payInOtherTab = async (route: Route) => {
      const response = await route.fetch()
      await otherTab.getByRole('button', { name: 'REDEEM' }).click()
      await otherTab.getByRole('button', { name: 'Get Gift Card Code' }).waitFor()
      await route.fulfill({ response })
    }
    await phone.route('**/item_redemptions', payInOtherTab, { times: 1 })
    await phone.getByRole('button', { name: 'REDEEM' }).click()
    await phone.getByText('$50.00 to Fern Hotels was requested in the meantime').waitFor()
    expect(await wallet(phone)).toEqual({ balance: before.balance - 50, payouts: before.payouts + 1 })
  },
)
