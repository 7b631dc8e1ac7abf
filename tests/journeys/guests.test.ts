import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

journey('imports a spreadsheet of 500 guests and exports all of them', async ({ phone }) => {
  const rows = Array.from({ length: 500 }, (_, index) => `Zoë${index},"Núñez, ""Jr.""",Zürich\r\n\r\n`)
  const buffer = Buffer.from(`First Name,Last Name,City\r\n${rows.join('')}`)
  await signIn(phone, 'crowd@example.com')
  await phone.goto('/registry-app.html#/guest/guest-list/add/many')
  await phone.getByLabel('Browse').setInputFiles({ name: 'guests.csv', mimeType: 'text/csv', buffer })
  await phone.getByRole('button', { name: 'Save to Import' }).tap()
  await phone.getByText('1-10 of 2500 Guests').waitFor()

  await phone.getByLabel('Search for a person').fill('zoë499')
  await phone.getByRole('link', { name: 'Zoë499 Núñez, "Jr."' }).waitFor()

  const address = await phone.getByRole('link', { name: 'Export Guest List' }).getAttribute('href')
  const exported = await (await phone.request.get(address ?? '')).text()
  expect(exported.trim().split('\r\n')).toHaveLength(2501)
})

journey('an e-mail with a photo is previewed without scripts and goes out once', async ({ phone }) => {
  const press = (name: string | RegExp) => phone.getByRole('button', { name, exact: true }).tap()
  await signIn(phone, 'crowd@example.com')
  await phone.goto('/registry-app.html#/guest/message-guests/new-email')
  await phone.getByLabel('To*').fill('first.of.two@example.com, second.of.two@example.com')
  await phone.getByLabel('Message*').fill('<script>parent.leak()</script>\nSee you!')
  await phone.getByRole('button', { name: '+1' }).waitFor()

  await press('Add Photo')
  const photo = { name: 'us.png', mimeType: 'image/png', buffer: await phone.screenshot() }
  await phone.locator('input[type=file]').setInputFiles(photo)
  await press('Preview Message')
  const email = phone.frameLocator('iframe')
  await email.getByText('<script>parent.leak()</script>').waitFor()
  await email.locator('img').waitFor()
  await expect
    .poll(() => email.locator('html').evaluate((page: HTMLElement) => innerHeight - page.offsetHeight))
    .toBe(10)

  await phone.goBack()
  await press('Send')
  await phone.getByText('1-10 of 14 Messages').waitFor()
  await phone.getByText(/^Sent to 2 guests/).waitFor()
})
