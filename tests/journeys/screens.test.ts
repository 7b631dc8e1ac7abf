import type { Page } from 'playwright-core'
import { describe, expect } from 'vitest'
import { dashboardRoutes } from '@/app/dashboard/routes'
import { giftRoutes } from '@/app/gifts/routes'
import { guestRoutes } from '@/app/guests/routes'
import { settingsRoutes } from '@/app/settings/routes'
import { shareRoutes, siteRoutes } from '@/app/site/routes'
import { accessibilityFaults } from '@tests/browser/accessibility'
import { journey, logIn } from '@tests/browser/journey'
import { classicHashes } from './classicHashes'

/** Screens that open only for something that exists. */
const samples: Record<string, string> = {
  '/gifts/gift-card-redeem/:PURCHASED': '8105',
  '/gifts/balance/brands/:BRAND': 'trailhead',
  '/mass-pay-redeem/:TYPE': 'VENMO-REDEEM',
  '/wishvale-gives-redeem/:TYPE': 'WISHVALE-GIVES',
}

const paths = [dashboardRoutes, settingsRoutes, siteRoutes, shareRoutes, guestRoutes, giftRoutes]
  .flat()
  .map((route) => route.path.replace(/:\w+\??/g, samples[route.path] ?? '1'))

/** axe-core takes a third as long as the screen itself, so it looks where most of the frame is shown. */
const DESKTOP_WIDTH = 1280

const LOADERS = '[role="status"][aria-label="Loading"]'

/** Waits for a screen's heading and for its loader to go, then measures it. */
async function expectScreen(page: Page, hash: string) {
  const heading = page.locator('main :is(h1, h2):not([data-left]):visible').first()
  await heading.waitFor().catch((error: unknown) => {
    throw new Error(`${hash} has no heading`, { cause: error })
  })
  await expect
    .poll(() => page.locator(`${LOADERS} >> visible=true`).count(), { message: hash, timeout: 15_000 })
    .toBe(0)
  const overflow = await page.evaluate(() => document.documentElement.scrollWidth - window.innerWidth)
  expect(overflow, hash).toBeLessThanOrEqual(0)
  if (page.viewportSize()!.width === DESKTOP_WIDTH) {
    expect.soft(await accessibilityFaults(page), hash).toEqual([])
  }
}

/** A screen keeps its headings until the next one has come, so they are marked first, unless it stays. */
async function openScreen(page: Page, path: string) {
  await page.evaluate((to) => {
    const isSameScreen = to === location.hash.slice(1) || /^\/(site|share\/print-cards)\//.test(to)
    const headings = isSameScreen ? [] : document.querySelectorAll('h1, h2')
    for (const heading of headings) heading.setAttribute('data-left', '')
    location.hash = to
  }, path)
  await expectScreen(page, path)
}

/** What is still fading in is not as easy to read as it will be. */
const standStill = (page: Page) => page.emulateMedia({ reducedMotion: 'reduce' })

/** Opens every screen in turn; an error in the console fails the journey, and so does a page wider than it may be. */
async function visitAll(page: Page) {
  await standStill(page)
  await logIn(page)
  // Payouts are for couples with two-factor sign-in.
  await page.request.post('/local-service/two-factor', { data: { method: 'EMAIL', confirmed: true } })
  await page.reload()
  for (const path of paths) await openScreen(page, path)
}

async function visitClassic(page: Page) {
  await standStill(page)
  for (const [couple, hashes] of Object.entries(classicHashes)) {
    await logIn(page, couple)
    for (const hash of hashes) {
      // Classic addresses can share a screen, so each gets a page of its own.
      await page.goto('about:blank')
      await page.goto(`/classic-pages.html#${hash}`)
      await expectScreen(page, hash)
    }
    await page.evaluate(() => localStorage.clear())
    await page.context().clearCookies()
  }
}

/** Enough for every step of both sign-ups. */
const signupAnswers = {
  selected_occasion: 'marriage',
  event_types: ['honeymoon'],
  fname: 'Mia',
  lname: 'Berg',
  partner_fname: 'Leo',
  partner_lname: 'Lind',
  event_date: '2027-06-12',
  location: 'Lisbon',
  destination: 'Lisbon',
  departure_date: '2027-06-20',
  country: 'US',
  currency: 'USD',
  legal_first_name: 'Mia',
  legal_last_name: 'Berg',
}

const signedOutPages = [
  ...['index.html', 'index.html?signin=1', 'site/anaandben'],
  ...['type', 'couple', 'date-location', 'destination', 'payment', 'email'].map(
    (step) => `signup-wizard.html#/${step}`,
  ),
  ...['congratulations', 'couple', 'date', 'type', 'destination', 'currency', 'email'].map(
    (step) => `signup.html#/${step}`,
  ),
]

async function visitSignedOut(page: Page) {
  await standStill(page)
  await page.goto('/index.html')
  await page.evaluate((answers) => localStorage.setItem('SignupData', JSON.stringify(answers)), signupAnswers)
  for (const address of signedOutPages) {
    await page.goto('about:blank')
    await page.goto(`/${address}`)
    await expectScreen(page, address)
    expect(page.url()).toContain(address)
  }
}

describe('every screen opens', () => {
  journey('on a phone', { timeout: 180_000 }, ({ phone }) => visitAll(phone))
  journey('on a desktop', { timeout: 180_000 }, ({ desktop }) => visitAll(desktop))
  journey('classic, on a phone', { timeout: 300_000 }, ({ phone }) => visitClassic(phone))
  journey('classic, on a desktop', { timeout: 300_000 }, ({ desktop }) => visitClassic(desktop))
  journey('before the log-in', ({ desktop }) => visitSignedOut(desktop))
})
