import { attribution } from '@/platform/tracking/attribution'
import { isIOS } from '@/platform/device'
import { settings } from '@/platform/settings'
import { leavePage } from '../forms/unsavedWork'
import { screenOfLink, type LinkedScreen } from '../linkedScreen'
import { openPage, pageAddress } from '../pages'
import { isAwaited, noteAwaited } from './awaitedReturn'

/** Deep links that return from a payment provider: the event on the body, and the screen that listens for it. */
const returns: Record<string, { name: string; screen: string }> = {
  '/users/settings/payments/paypal-cp/onboard-return': {
    name: 'paypalCpOnboardReturn',
    screen: '/edit/payments/paypalcp',
  },
  '/users/settings/payments/stripe/activated': {
    name: 'stripeOnboardReturn',
    screen: '/edit/payments/stripe',
  },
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
  const returned = Object.hasOwn(returns, pathname) ? returns[pathname] : undefined
  if (returned) {
    const { name, screen } = returned
    const detail = { params: Object.fromEntries(searchParams) }
    const event = new CustomEvent(name, { detail, cancelable: true })
    const isHeard = !document.body.dispatchEvent(event)
    // The link has started the app. Others can send such links, too, so they only count after a visit to the provider.
    if (!isHeard && isAwaited(name)) {
      noteAwaited(name, event)
      openScreen({ page: 'registry-app', screen })
    }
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
