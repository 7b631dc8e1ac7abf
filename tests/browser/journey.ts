import { setTimeout as delay } from 'node:timers/promises'
import { chromium, type Browser, type Dialog, type Page } from 'playwright-core'
import { preview } from 'vite'
import { expect, inject, test } from 'vitest'
import { findChromium } from '../../scripts/chromium.mjs'

interface Journey {
  /** The URL of the pages and the mock server for this file. */
  address: string
  browser: Browser
  /** A page in the size of a phone, with a new sample couple. Errors in the console fail the test. */
  phone: Page
  /** The same page on a desktop. */
  desktop: Page
  /** Expected console errors, by a part of their text. The test adds them. */
  expectedErrors: string[]
}

/** In milliseconds. */
const CLOSING_TAKES = 5_000

const PHONE = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true }
const DESKTOP = { viewport: { width: 1280, height: 800 } }

async function withPage(
  { browser, address, expectedErrors }: Pick<Journey, 'browser' | 'address' | 'expectedErrors'>,
  device: typeof PHONE | typeof DESKTOP,
  use: (page: Page) => Promise<void>,
) {
  await fetch(`${address}/local-service/reset`, { method: 'POST' })
  const context = await browser.newContext({ ...device, baseURL: address })
  const page = await context.newPage()
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error)))
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(`${message.text()} (${message.location().url})`)
  })
  await use(page)
  const unexpected = errors.filter((text) => !expectedErrors.some((part) => text.includes(part)))
  // The handlers of requests that are still held would fail when the page closes.
  await Promise.all(context.pages().map((open) => open.unrouteAll({ behavior: 'ignoreErrors' })))
  await context.unrouteAll({ behavior: 'ignoreErrors' })
  // Chromium can ignore the request to close a page that is just being reloaded. The context asks it again.
  await Promise.race([Promise.all(context.pages().map((open) => open.close())), delay(CLOSING_TAKES)])
  await context.close()
  expect(unexpected).toEqual([])
}

export const journey = test.extend<Journey>({
  address: [
    async ({}, use) => {
      const server = await preview({
        mode: 'localhost',
        logLevel: 'error',
        build: { outDir: inject('builtPages') },
        preview: { port: 0 },
      })
      await use(server.resolvedUrls!.local[0]!.replace(/\/$/, ''))
      await server.close()
    },
    { scope: 'file' },
  ],
  browser: [
    async ({}, use) => {
      const browser = await chromium.launch({ executablePath: await findChromium() })
      await use(browser)
      await browser.close()
    },
    { scope: 'file' },
  ],
  expectedErrors: async ({}, use) => use([]),
  phone: ({ browser, address, expectedErrors }, use) =>
    withPage({ browser, address, expectedErrors }, PHONE, use),
  desktop: ({ browser, address, expectedErrors }, use) =>
    withPage({ browser, address, expectedErrors }, DESKTOP, use),
})

/** Fills in the log-in form, which is open already, and sends it. */
export async function sendLogIn(page: Page, email = 'ana@example.com', password = 'honeymoon') {
  await page.getByLabel('E-mail Address').fill(email)
  await page.getByRole('textbox', { name: 'Password' }).fill(password)
  await page.locator('form').getByRole('button', { name: 'Log In' }).click()
}

/** Logs in a sample couple on the start page, which leads to its dashboard. */
export async function logIn(page: Page, email?: string) {
  await page.goto('/index.html')
  await page.getByRole('button', { name: 'Log In' }).first().click()
  await sendLogIn(page, email)
  await page.waitForURL(/registry-app\.html/)
}

/** Signs in a sample couple without the log-in form, for journeys that start elsewhere. */
export async function signIn(page: Page, username = 'ana@example.com'): Promise<void> {
  const context = page.context()
  const reply = await context.request.post('/login/mobile', { form: { username, password: 'honeymoon' } })
  const { data } = (await reply.json()) as { data: { token: string } }
  const { cookies } = await context.storageState()
  const { origin } = new URL(reply.url())
  const stored = { token: data.token, login: username, auth: 'true' }
  const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value }))
  await context.setStorageState({ cookies, origins: [{ origin, localStorage }] })
}

/** Does something that opens an alert, closes the alert and returns its text. */
export async function alertFrom(page: Page, press: () => Promise<void>): Promise<string> {
  const close = async (alert: Dialog) => {
    await alert.accept()
    return alert.message()
  }
  // While an alert is open, the click does not resolve.
  const [text] = await Promise.all([page.waitForEvent('dialog').then(close), press()])
  return text
}
