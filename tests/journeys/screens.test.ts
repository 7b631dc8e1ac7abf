import type { Page } from 'playwright-core'
import { describe, expect } from 'vitest'
import { dashboardRoutes } from '@/app/dashboard/routes'
import { giftRoutes } from '@/app/gifts/routes'
import { guestRoutes } from '@/app/guests/routes'
import { settingsRoutes } from '@/app/settings/routes'
import { shareRoutes, siteRoutes } from '@/app/site/routes'
import { journey, logIn } from '@tests/browser/journey'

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

/** The classic screens that are built. */
const hashes = [
  'design',
  'edit/greeting',
  'edit/contactperson',
  'edit/addinfo',
  'edit/dateloc',
  'edit/hotels',
  'edit/hotels/add',
  'edit/hotels/edit/1',
  'edit/partners',
  'edit/partners/edit/1',
  'edit/urt',
  'edit/regitems',
  'edit/regitems/add',
  'edit/regitems/add/section',
  'edit/regitems/add/section/custom',
  'edit/regitems/add/giftcard',
  'edit/regitems/add/custom',
  'edit/regitems/add/custom/select',
  'edit/regitems/edit/102',
  'edit/regitems/edit/113',
  'gifts',
  'gifts/balance',
  'gifts/add',
  'gifts/item/8115',
  'gifts/item/8116',
  'gifts/item/8119',
  'gifts/item/8101',
]

async function visit(page: Page, screens: string[]) {
  for (const screen of screens) {
    await page.evaluate((to) => void (location.hash = to), screen)
    await page.waitForLoadState('networkidle')
    const overflow = await page.evaluate(() => document.documentElement.scrollWidth - window.innerWidth)
    expect(overflow, screen).toBeLessThanOrEqual(0)
  }
}

/** Opens every screen in turn; an error in the console fails the journey, and so does a page wider than it may be. */
async function visitAll(page: Page) {
  await logIn(page)
  // Payouts are for couples with two-factor sign-in.
  await page.request.post('/local-service/two-factor', { data: { method: 'EMAIL', confirmed: true } })
  await page.reload()
  await visit(page, paths)
  await page.goto('/classic-pages.html#edit/greeting')
  await visit(page, hashes)
}

describe('every screen opens', () => {
  journey('on a phone', { timeout: 180_000 }, ({ phone }) => visitAll(phone))
  journey('on a desktop', { timeout: 180_000 }, ({ desktop }) => visitAll(desktop))
})
