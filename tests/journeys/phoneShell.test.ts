import sharp from 'sharp'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, sendLogIn } from '@tests/browser/journey'
import { packIntoShell, SHELL } from '@tests/browser/phoneShell'
import { mockResponse } from '@tests/browser/serviceControl'
import { signupAnswers } from '@tests/support/signupAnswers'

const answers = { ...signupAnswers, location_country: 'IT' }

/** The last step, which creates the account. The steps before it need no session. */
async function signUp(page: Page, document: 'signup' | 'signup-wizard'): Promise<void> {
  await page.evaluate((given) => localStorage.setItem('SignupData', JSON.stringify(given)), answers)
  await page.goto(`${SHELL}/${document}.html#/email`)
  await page.getByLabel(/^E-mail address$/i).fill('mia@example.com')
  await page.getByLabel(/^Confirm E-mail address$/i).fill('mia@example.com')
  await page.getByRole('textbox', { name: 'Password' }).fill('Honeymoon!1')
  await page.getByLabel('Phone Number').fill('+1 831 555 0142')
  await page.getByRole('button', { name: "Let's Go" }).click()
}

async function logIn(page: Page): Promise<void> {
  await page.waitForURL(/index\.html/)
  await sendLogIn(page, 'mia@example.com', 'Honeymoon!1')
}

async function arrive(page: Page): Promise<void> {
  await page.waitForURL(/registry-app\.html#\/dashboard/)
  await page.getByText('Mia & Leo').first().waitFor()
}

journey('a couple in a phone shell needs no cookie', async ({ phone, address }) => {
  const missing = await packIntoShell(phone, address)
  await signUp(phone, 'signup-wizard')
  await arrive(phone)

  await phone.goto(`${SHELL}/classic-pages.html#edit/greeting`)
  await phone.getByRole('textbox', { name: 'Greeting' }).fill('Welcome, all of you!')
  const [saved] = await Promise.all([
    phone.waitForResponse(
      (response) => response.url().endsWith('/greeting') && response.request().method() !== 'OPTIONS',
    ),
    phone.getByRole('button', { name: 'Save' }).click(),
  ])
  expect(saved.ok()).toBe(true)

  await phone.goto(`${SHELL}/classic-pages.html#edit/photos/add`)
  const picture = sharp({ create: { width: 900, height: 600, channels: 3, background: '#1d7d80' } })
  const file = { name: 'us.jpg', mimeType: 'image/jpeg', buffer: await picture.jpeg().toBuffer() }
  await phone.locator('input[type=file]').setInputFiles(file)
  await phone.getByRole('button', { name: 'Save', disabled: false }).click()
  await phone.waitForURL(/#edit\/photos$/)
  await phone.getByRole('link', { name: 'Photo 1' }).waitFor()

  await phone.goto(`${SHELL}/registry-app.html#/travel-deals`)
  await phone.getByRole('button', { name: /Account/ }).click()
  await phone.getByText('Sign Out').click()
  await phone.getByRole('button', { name: 'Log In' }).click()
  await logIn(phone)
  await arrive(phone)
  expect(await phone.context().cookies()).toEqual([])
  expect(missing).toEqual([])
})

journey(
  'a new couple that gets no token finds the log-in open',
  async ({ phone, address, expectedErrors }) => {
    expectedErrors.push('403', 'has to log in by itself')
    await packIntoShell(phone, address)
    await mockResponse(phone, { path: '/login/mobile', status: 403, times: 1 })
    await signUp(phone, 'signup')
    await logIn(phone)
    await arrive(phone)
  },
)

journey(
  'the dashboard in a phone shell has frames, but no space for the bars',
  async ({ phone, address }) => {
    const browser = await phone.context().newCDPSession(phone)
    await browser.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 40, bottom: 30 } })
    await packIntoShell(phone, address)
    await phone.getByRole('button', { name: 'Log In' }).click()
    await sendLogIn(phone)

    await phone.frameLocator('[title="A message for you"]').getByRole('button', { name: 'Not now' }).click()
    await phone.getByText('Total Money Raised').scrollIntoViewIfNeeded()
    await phone.frameLocator('[title="Website preview"]').getByText('Monterey, California').first().waitFor()
    const bar = phone.locator('.navigation-top')
    expect(await bar.evaluate((element) => getComputedStyle(element).paddingTop)).toBe('0px')
  },
)
