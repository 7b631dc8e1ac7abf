import { attribution } from '@/platform/tracking/attribution'
import { isIOS } from '@/platform/device'
import { settings } from '@/platform/settings'
import { leavePage } from '../forms/unsavedWork'
import { openPage, pageAddress, type PageName } from '../pages'

/** Deep links that return from a payment provider. The payment settings listen for these events on the body. */
const returnEvents: Record<string, string> = {
  '/users/settings/payments/paypal-cp/onboard-return': 'paypalCpOnboardReturn',
  '/users/settings/payments/stripe/activated': 'stripeOnboardReturn',
}

const REGISTRY = '/our-registry'

/** Within the same HTML page, the router asks about unsaved changes. */
function openScreen(page: PageName, screen: string): void {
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
  const { pathname, searchParams, hash } = url
  const returnEvent = Object.hasOwn(returnEvents, pathname) ? returnEvents[pathname] : undefined
  if (returnEvent) {
    const detail = { params: Object.fromEntries(searchParams) }
    document.body.dispatchEvent(new CustomEvent(returnEvent, { detail }))
  } else if (pathname.startsWith(`${REGISTRY}/`)) {
    openScreen('registry-app', pathname.slice(REGISTRY.length))
  } else if (pathname.startsWith('/OurRegistry')) {
    const screen = searchParams.get('screenhash') || hash.slice(1)
    if (screen) openScreen('classic-pages', screen)
  }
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
