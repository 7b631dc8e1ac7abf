import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { accessibilityFaults } from '@tests/browser/accessibility'
import { signIn } from '@tests/browser/journey'

/** axe-core is slow, so it only checks the desktop layout, which shows most of the frame. */
const DESKTOP_WIDTH = 1280

const LOADERS = '[role="status"][aria-label="Loading"]'

/** Elements that are fading in have less contrast than later. */
const standStill = (page: Page) => page.emulateMedia({ reducedMotion: 'reduce' })

/** Waits until a screen has loaded, then checks its width and its accessibility. */
async function expectScreen(page: Page, hash: string): Promise<void> {
  const heading = page.locator('main :is(h1, h2):not([data-left]):visible').first()
  await heading.waitFor().catch((error: unknown) => {
    throw new Error(`${hash} has no heading`, { cause: error })
  })
  await expect
    .poll(() => page.locator(`${LOADERS} >> visible=true`).count(), { message: `${hash} has loaded` })
    .toBe(0)
  const overflow = await page.evaluate(() => document.documentElement.scrollWidth - window.innerWidth)
  expect(overflow, hash).toBeLessThanOrEqual(0)
  if (page.viewportSize()!.width === DESKTOP_WIDTH) {
    expect.soft(await accessibilityFaults(page), hash).toEqual([])
  }
}

/** Opens screens of the registry app in turn. */
export async function visitRegistryApp(page: Page, paths: string[]): Promise<void> {
  await standStill(page)
  await signIn(page)
  // Payouts are for couples with two-factor sign-in.
  await page.request.post('/local-service/two-factor', { data: { method: 'EMAIL', confirmed: true } })
  await page.goto(`/registry-app.html#${paths[0]}`)
  await expectScreen(page, paths[0]!)
  for (const path of paths.slice(1)) {
    // Marks the headings of the current screen, because they stay until the next one has loaded.
    await page.evaluate((to) => {
      const isSameScreen = to === location.hash.slice(1) || /^\/(site|share\/print-cards)\//.test(to)
      const headings = isSameScreen ? [] : document.querySelectorAll('h1, h2')
      for (const heading of headings) heading.setAttribute('data-left', '')
      location.hash = to
    }, path)
    await expectScreen(page, path)
  }
}

/** Opens addresses in turn, each with a page load of its own. */
export async function visitPages(page: Page, addresses: string[]): Promise<void> {
  await standStill(page)
  for (const address of addresses) {
    // Addresses that differ in their hash alone would not load the page.
    await page.goto('about:blank')
    await page.goto(`/${address}`)
    await expectScreen(page, address)
  }
}

export async function visitClassic(page: Page, couple: string, hashes: string[]): Promise<void> {
  await signIn(page, couple)
  await visitPages(
    page,
    hashes.map((hash) => `classic-pages.html#${hash}`),
  )
}
