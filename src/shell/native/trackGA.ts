import { mobileAnalytics, startWebTag, webTag } from '@/platform/tracking/analytics'
import { isAndroid, isIOS, platformName } from '@/platform/device'
import { settings } from '@/platform/settings'
import { pageSession } from '../session/session'

const APP_NAME = 'Wishvale'

type TagOptions = Record<string, unknown>

/** Reports a page view, by name or with options of the web analytics tag. */
export function trackGAView(screen: string | TagOptions): void {
  if (!pageSession.isApp) return void webTag('send', 'pageview', screen)
  const options = typeof screen === 'string' ? { screenName: screen } : screen
  const isSent = webTag('send', 'screenview', { appName: APP_NAME, ...options })
  if (isSent && options.screenName) mobileAnalytics.logEvent('screenview', { screenName: options.screenName })
}

export function trackGAEvent(
  category: string,
  action: string,
  label = '',
  value = 0,
  fieldsObject?: TagOptions,
): void {
  if (pageSession.isApp) mobileAnalytics.logEvent('screenview', { category, action, label, fieldsObject })
  else webTag('send', 'event', category, action, label, value, fieldsObject)
}

export function trackGASignup(): void {
  trackGAView('/googlefunnel/signupsuccess')
  trackGAEvent('account', 'created')
}

function getGoogleAnalyticsOptionsByOs(platform: string): { uaID: string; appID: string } {
  if (platform !== 'ios' && platform !== 'android') throw new RangeError(`Unknown OS ${platform}`)
  return settings.webAnalytics[platform]
}

/** On the web site the page contains the analytics tag; in the app it is started here. */
export function startWebAnalytics(): void {
  if (isAndroid() || isIOS()) startWebTag(getGoogleAnalyticsOptionsByOs(platformName()))
}
