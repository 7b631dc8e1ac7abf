import { attribution } from '@/platform/tracking/attribution'
import { isIOS } from '@/platform/device'
import { settings } from '@/platform/settings'
import { leavePage } from '../forms/unsavedWork'
import { screenOfLink, type LinkedScreen } from '../linkedScreen'
import { openPage, pageAddress } from '../pages'

/** Deep links that return from a payment provider. The payment settings listen for these events on the body. */
const returnEvents: Record<string, string> = {
  '/users/settings/payments/paypal-cp/onboard-return': 'paypalCpOnboardReturn',
  '/users/settings/payments/stripe/activated': 'stripeOnboardReturn',
}

/** Within the same HTML page, the router asks about unsaved changes. */
function openScreen({ page, screen }: LinkedScreen): void {
  const open = () => openPage(page, { screen })
  const { pathname } = new URL(pageAddress(page, { screen }), location.href)
  if (pathname === location.pathname) open()
  else void leavePage(open)
}

/** Opens the screen of the app for a URL of the web site. */
export function handleDeepLink(link: string): void {
  let url: URL
  try {
    url = new URL(link)
  } catch (error) {
    console.error('Invalid deep link URL:', link, error)
    return
  }
  const { pathname, searchParams } = url
  const returnEvent = Object.hasOwn(returnEvents, pathname) ? returnEvents[pathname] : undefined
  if (returnEvent) {
    const detail = { params: Object.fromEntries(searchParams) }
    document.body.dispatchEvent(new CustomEvent(returnEvent, { detail }))
    return
  }
  const linked = screenOfLink(url)
  if (linked) openScreen(linked)
}

/** Handles deep links. Call it when the phone is ready. */
export function initAppsFlyer(): void {
  if (!attribution.isPresent) return
  attribution.onOpenedByLink(handleDeepLink)
  attribution.start({
    developerKey: settings.attributionKey,
    appId: isIOS() ? settings.appStoreId : settings.androidPackage,
  })
}
