import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, logIn, sendLogIn, signIn } from '@tests/browser/journey'

async function giveSurfLesson(guest: Page) {
  await guest.goto('/site/anaandben')
  await guest.getByRole('button', { name: 'Registry', exact: true }).click()
  const gift = guest.locator('li.item', { hasText: 'Surf Lesson' })
  await gift.getByRole('button', { name: 'Add to Cart' }).click()
  await guest.getByRole('dialog').getByRole('button', { name: 'Checkout', exact: true }).click()
  await guest.getByLabel('Your name').fill('Kim Lee')
  await guest.getByLabel('Your e-mail').fill('kim@example.com')
  await guest.getByRole('button', { name: /^Give/ }).click()
  await guest.getByText('Thank You!').waitFor()
}

/** The phone is put away, and taken up again after some hours. */
async function sleep(page: Page, hours: number) {
  await page.clock.fastForward(hours * 3_600_000)
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
}

const totalOn = async (couple: Page) => {
  const [, total] = /Money Raised: \$([\d.]+)/.exec(await couple.getByText(/Money Raised: /).innerText())!
  return Number(total)
}

journey('the dashboard is up to date on the morning of the wedding', async ({ phone, desktop: guest }) => {
  await signIn(phone)
  await phone.clock.install({ time: new Date(2027, 5, 11, 22, 0) })
  await phone.goto('/registry-app.html#/dashboard')
  await phone.getByText('1 day to go').waitFor()
  const total = await totalOn(phone)
  await giveSurfLesson(guest)
  await sleep(phone, 10)
  await phone.getByText('Today is the day!').waitFor()
  await expect.poll(() => totalOn(phone)).toBeGreaterThan(total)
  await sleep(phone, 24)
  await phone.getByText('Today is the day!').waitFor({ state: 'detached' })
})

journey('an RSVP form closes at its deadline while it is open', async ({ phone }) => {
  await signIn(phone)
  await phone.clock.install({ time: new Date(2027, 3, 30, 23, 59) })
  await phone.goto('/registry-app.html#/guest/rsvp-form')
  await phone.getByLabel('RSVP Deadline Date').fill('2027-05-01')
  await phone.getByText('RSVP form will turn off on Sat May 01 2027').waitFor()
  const share = phone.getByRole('button', { name: 'Share RSVP Form' })
  expect(await share.isEnabled()).toBe(true)
  await phone.clock.runFor(61_000)
  await phone.getByText('RSVP form was turned off on Sat May 01 2027').waitFor()
  expect(await share.isEnabled()).toBe(false)
})

/** The browser or the app is closed and opened again. Cookies and local storage are kept. */
async function reopen(page: Page, path: string): Promise<Page> {
  const next = await page.context().newPage()
  await page.close()
  await next.goto(path)
  return next
}

/** On the server. The browser does not hear of it. */
async function endSession(page: Page) {
  const Authorization = await page.evaluate(() => `Bearer ${localStorage.getItem('token')}`)
  await fetch(new URL('/logout', page.url()), { headers: { Authorization, Accept: 'application/json' } })
}

async function saveDetail(page: Page, label: string, value: string) {
  await page.getByLabel(label, { exact: true }).first().fill(value)
  await page.getByRole('button', { name: 'Save' }).click()
  await page.getByText('Changes saved').waitFor()
}

/** The couple has logged in by the form. On the third day, its session has ended. */
async function useForThreeDays(couple: Page, partner: Page, path: string) {
  await couple.getByRole('heading', { name: /Ana/ }).waitFor()
  await couple.goto(path)
  await saveDetail(couple, 'Name', 'Town Hall')

  const secondDay = await reopen(couple, path)
  await secondDay.getByLabel('Wedding date').waitFor()
  await signIn(partner)
  await partner.goto('/classic-pages.html#edit/dateloc')
  await saveDetail(partner, 'Wedding date', '2031-05-04')
  await saveDetail(secondDay, 'Name', 'Old Mill')

  await endSession(secondDay)
  const thirdDay = await reopen(secondDay, path)
  await sendLogIn(thirdDay)
  expect(await thirdDay.getByLabel('Wedding date').inputValue()).toBe('2031-05-04')
  expect(await thirdDay.getByLabel('Name', { exact: true }).first().inputValue()).toBe('Old Mill')
}

journey('a couple goes on with the phone app, day after day', async ({ phone, desktop: partner }) => {
  await logIn(phone)
  await useForThreeDays(phone, partner, '/classic-pages.html#edit/dateloc')
})

journey('a couple goes on with the web site, day after day', async ({ desktop, phone: partner }) => {
  await desktop.goto('/?signin=true')
  await sendLogIn(desktop)
  await useForThreeDays(desktop, partner, '/OurRegistry?screenhash=edit/dateloc')
})
