import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

journey('a couple opens its gifts, and the money is there', async ({ phone }) => {
  await signIn(phone)
  await phone.goto('/classic-pages.html#gifts')
  await phone.getByRole('link', { name: 'Open Gift: Sofia Marino' }).click()
  await phone.getByText('One for each day you promised to call.').waitFor()
  await phone.goBack()
  await phone.getByRole('link', { name: 'Open Gift: Uncle Henry' }).click()
  await phone.getByText('Your guest will pay by check').waitFor()
  await phone.getByRole('button', { name: 'reveal the gift now' }).click()
  await phone.getByRole('button', { name: 'Mark as Received' }).click()
  await phone.getByRole('link', { name: 'Send Note' }).waitFor()
  await phone.getByRole('button', { name: 'Back' }).click()
  await phone.getByText('3 new gifts').waitFor()

  const total = await phone.getByText('Total Money Raised').locator('xpath=preceding-sibling::*').innerText()
  await phone.goto('/registry-app.html#/gifts')
  await phone.getByText(`${total}.00`).waitFor()
})

journey('a gift is recorded once after a double tap', async ({ phone }) => {
  await signIn(phone)
  await phone.goto('/classic-pages.html#gifts/add')
  await phone.getByLabel('Who gave it?').fill('Aunt May')
  await phone.getByLabel('What was it?').fill('A card with 20 in it')
  await phone.getByLabel('Amount (optional)').fill('20')
  await phone.getByRole('button', { name: 'Save' }).dblclick()
  await phone.getByRole('link', { name: 'Aunt May' }).first().waitFor()
  expect(await phone.getByRole('link', { name: 'Aunt May' }).count()).toBe(1)
  await phone.getByRole('link', { name: 'Aunt May' }).click()
  await phone.getByRole('button', { name: 'Delete' }).click()
  await phone.getByRole('button', { name: 'Yes' }).click()
  await phone.getByRole('link', { name: 'Emma Lindgren' }).waitFor()
  expect(await phone.getByRole('link', { name: 'Aunt May' }).count()).toBe(0)
})

journey('money redeemed from the gift list is in its history', async ({ phone, expectedErrors }) => {
  // Without a valid confirmation, the server responds with an error to the request for its expiry.
  expectedErrors.push('/users/settings/confirmation')
  await signIn(phone)
  await phone.request.post('/local-service/two-factor', { data: { method: 'EMAIL', confirmed: false } })
  await phone.goto('/classic-pages.html#gifts')
  await phone.getByRole('button', { name: 'Redeem', exact: true }).first().click()
  await phone.getByLabel('Digit 1').fill('123456')
  await phone.getByRole('article', { name: 'Fern Hotels' }).getByRole('link').click()
  await phone.getByLabel('Choose Amount').fill('60')
  await phone.getByRole('button', { name: 'REDEEM' }).click()
  await phone.getByRole('button', { name: 'Get Gift Card Code' }).waitFor()

  await phone.goto('/classic-pages.html#gifts/balance')
  const row = phone.getByRole('listitem').filter({ hasText: '$60.00' })
  const [codePage] = await Promise.all([
    phone.context().waitForEvent('page'),
    row.getByRole('button', { name: 'Get Code' }).click(),
  ])
  await codePage.getByText('Your code for $60').waitFor()
})
