import { goTo, replacePage } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { mainUrl } from '../startData'

const PAYPAL_SETTINGS = '/our-registry/edit/payments/paypalcp'

/**
 * Leaves for the registry ("/our-registry/dashboard"). Takes this page's place in the history: the way back
 * must not lead into a sign-up or a choice that is done.
 */
export function goToRegistryPath(path: string): void {
  replacePage('registry-app', { screen: path.replace(/^\/our-registry\/?/, '') })
}

/** Where couples who want to be paid by PayPal set it up. */
export function goToPaypalSettings(): void {
  if (WV.isApp) goToRegistryPath(PAYPAL_SETTINGS)
  else goTo(mainUrl() + PAYPAL_SETTINGS)
}
