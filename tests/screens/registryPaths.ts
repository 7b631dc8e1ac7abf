import { giftRoutes } from '@/app/gifts/routes'
import { guestRoutes } from '@/app/guests/routes'
import { settingsRoutes } from '@/app/settings/routes'
import { shareRoutes, siteRoutes } from '@/app/site/routes'

/** Screens that open only for something that exists. */
const samples: Record<string, string> = {
  '/gifts/gift-card-redeem/:PURCHASED': '8105',
  '/gifts/balance/brands/:BRAND': 'trailhead',
  '/mass-pay-redeem/:TYPE': 'VENMO-REDEEM',
  '/wishvale-gives-redeem/:TYPE': 'WISHVALE-GIVES',
}

const pathsOf = (routes: { path: string }[]) =>
  routes.map(({ path }) => path.replace(/:\w+\??/g, samples[path] ?? '1'))

/** A path for every screen of the registry app, taken from the routes of each area. */
export const registryPaths = {
  // These routes import their screens, which need a browser.
  dashboard: ['/dashboard', '/travel-deals'],
  settings: pathsOf(settingsRoutes),
  website: pathsOf(siteRoutes),
  sharing: pathsOf(shareRoutes),
  guests: pathsOf(guestRoutes),
  gifts: pathsOf(giftRoutes),
}
