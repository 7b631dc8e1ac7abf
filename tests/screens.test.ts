import type { Page } from 'playwright-core'
import { describe, expect } from 'vitest'
import { dashboardRoutes } from '@/app/dashboard/routes'
import { giftRoutes } from '@/app/gifts/routes'
import { guestRoutes } from '@/app/guests/routes'
import { settingsRoutes } from '@/app/settings/routes'
import { shareRoutes, siteRoutes } from '@/app/site/routes'
import { journey, logIn } from './journey'

const paths = [dashboardRoutes, settingsRoutes, siteRoutes, shareRoutes, guestRoutes, giftRoutes]
  .flat()
  .map((route) => route.path.replace(/:\w+\??/g, '1'))

/** Opens every screen in turn; an error in the console fails the journey, and so does a page wider than it may be. */
async function visitAll(page: Page) {
  await logIn(page)
  for (const path of paths) {
    await page.evaluate((to) => void (location.hash = to), path)
    await page.waitForLoadState('networkidle')
    const overflow = await page.evaluate(() => document.documentElement.scrollWidth - window.innerWidth)
    expect(overflow, path).toBeLessThanOrEqual(0)
  }
}

describe('every screen opens', () => {
  journey('on a phone', { timeout: 180_000 }, ({ phone }) => visitAll(phone))
  journey('on a desktop', { timeout: 180_000 }, ({ desktop }) => visitAll(desktop))
})
