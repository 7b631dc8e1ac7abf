import { chromium, type Browser, type Page } from 'playwright-core'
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
  /** Expected console errors, by a part of their text. */
  expectedErrors: string[]
}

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
  await context.close()
  expect(errors.filter((text) => !expectedErrors.some((part) => text.includes(part)))).toEqual([])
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
  expectedErrors: [],
  phone: ({ browser, address, expectedErrors }, use) =>
    withPage({ browser, address, expectedErrors }, PHONE, use),
  desktop: ({ browser, address, expectedErrors }, use) =>
    withPage({ browser, address, expectedErrors }, DESKTOP, use),
})

/** Logs in the sample couple on the start page. */
export async function logIn(page: Page, email = 'ana@example.com', password = 'honeymoon') {
  await page.goto('/index.html')
  await page.getByRole('button', { name: 'Log In' }).first().click()
  await page.getByLabel('E-mail Address').fill(email)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Log In' }).last().click()
  await page.waitForURL(/registry-app\.html/)
}

/** Does something that opens an alert, closes the alert and returns its text. */
export async function alertFrom(page: Page, press: () => Promise<void>): Promise<string> {
  const closed = page.waitForEvent('dialog').then(async (alert) => {
    await alert.accept()
    return alert.message()
  })
  // An open alert holds the page, and with it the end of the click: wait for both, or a failed click ends the run.
  const [text] = await Promise.all([closed, press()])
  return text
}
