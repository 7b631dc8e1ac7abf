import { attribution } from '@/platform/tracking/attribution'
import { isIOS } from '@/platform/device'
import { settings } from '@/platform/settings'
import { openPage } from '../pages'

/** Ways back from setting up payments outside the app; the payment settings screens listen on the body. */
const returnEvents: Record<string, string> = {
  '/users/settings/payments/paypal-cp/onboard-return': 'paypalCpOnboardReturn',
  '/users/settings/payments/stripe/activated': 'stripeOnboardReturn',
}

const REGISTRY = '/our-registry'

/** Shows what an address of the web site stands for in the app. */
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
    openPage('registry-app', { screen: pathname.slice(REGISTRY.length) })
  } else if (pathname.startsWith('/OurRegistry')) {
    const screen = searchParams.get('screenhash') || hash.slice(1)
    if (screen) openPage('classic-pages', { screen })
  }
}

/** Opens the links that bring the couple into the app. Call it when the phone is ready. */
export function initAppsFlyer(): void {
  if (!attribution.isPresent) return
  attribution.onOpenedByLink(handleDeepLink)
  attribution.start({
    developerKey: settings.attributionKey,
    appId: isIOS() ? settings.appStoreId : settings.androidPackage,
  })
}
