import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

journey('a form is built, answered by a guest, and counted', async ({ desktop: page }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const show = (path: string) => page.evaluate((hash) => void (location.hash = hash), path)
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await signIn(page, 'halfway@example.com')
  await page.goto('/registry-app.html#/guest/rsvp-form')
  await button('Get Started').click()
  await page.getByLabel('Allow guests to RSVP').click()
  // Many browsers begin with the day, not with the month.
  await page.getByLabel('RSVP Deadline Date').pressSequentially('05052099')
  await page.keyboard.press('Enter')
  await page.getByText('RSVP form will turn off on Tue May 05 2099').waitFor()

  await button('Edit').nth(1).click()
  await button('Move choice 3').hover()
  await page.mouse.down()
  const top = (await button('Move choice 1').boundingBox())!
  await expect
    .poll(async () => {
      await page.mouse.move(top.x - 5, top.y - 20, { steps: 5 })
      await page.mouse.move(top.x - 6, top.y - 24)
      return page.locator('.sortable-list input').first().inputValue()
    })
    .toBe('Vegetarian')
  await page.mouse.up()
  await page.getByText('Moved to position 1 of 3').waitFor()
  await button('Save').press('Enter')

  await button('Share RSVP Form').click()
  await button('Copy URL').click()
  await page.getByText('RSVP form link copied').waitFor()
  const address = await page.evaluate(() => navigator.clipboard.readText())
  const guest = await page.context().newPage()
  await guest.goto(address)
  await guest.getByLabel('Your name').fill('Grace Weber')
  await guest.getByRole('button', { name: 'Continue' }).click()
  const daniel = guest.getByRole('group', { name: 'Mr. Daniel Weber' })
  await daniel.getByLabel('Yes, I will be there').check()
  await daniel.getByLabel('No answer for now').check()
  const grace = guest.getByRole('group', { name: 'Ms. Grace Weber' })
  await grace.getByLabel('Yes, I will be there').check()
  await grace.getByLabel('Which meal').selectOption({ index: 1 })
  await guest.getByRole('button', { name: 'Send RSVP' }).click()
  await guest.getByText('Thank you!').waitFor()
  await guest.close()

  await show('/guest/rsvp-responses')
  await page.getByText('7%').waitFor()
  expect(await page.locator('.legend li').allInnerTexts()).toEqual([
    'Yes, I will be there (1)',
    'No Response (13)',
    'Vegetarian (1)',
  ])
})
