/*
 * Sends one page view to the trackers under the web path of the route, and to the mobile analytics
 * only in the app.
 */
import { marketingTracker, mobileAnalytics, productAnalytics, webTag } from '@/platform/tracking/analytics'
import { WV } from '@/shell/session/wv'

export function reportPageView(route: string): void {
  const path = `/our-registry${route}`
  webTag('send', 'pageview', path)
  if (WV.isApp) mobileAnalytics.logEvent('screenview', { screenName: path })
  marketingTracker.push(['setPath', path])
  marketingTracker.push(['trackPageView'])
  productAnalytics.track('Zid Uverezud Visit', { path: WV.main_url + path })
}
