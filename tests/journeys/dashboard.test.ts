import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, logIn } from '@tests/browser/journey'
import { layoutShift } from '@tests/browser/layoutShift'

/** The second visit: the server's message was shown on the first. */
async function openDashboard(page: Page) {
  await Promise.all([page.waitForResponse(/messages\/dismiss/), logIn(page)])
  await page.reload()
  await page.getByText('Total Money Raised').waitFor()
  await page.waitForLoadState('networkidle')
}

journey('the tiles keep their places, and the website preview waits until it is near', async ({ phone }) => {
  await openDashboard(phone)
  expect(await layoutShift(phone)).toBeLessThan(0.05)

  const preview = phone.getByTitle('Website preview')
  expect(await preview.count()).toBe(0)
  await phone.evaluate(() => window.scrollTo({ top: 1300, behavior: 'instant' }))
  await preview.waitFor()
})
