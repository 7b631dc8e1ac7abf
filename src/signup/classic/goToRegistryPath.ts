import { goTo, pageAddress, replacePage } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { mainUrl } from '../startData'

/**
 * Opens a screen of the registry app, such as "/dashboard". It replaces this page in the history, so that Back does
 * not return to a finished sign-up.
 */
export function goToRegistryPath(screen: string): void {
  replacePage('registry-app', { screen })
}

/** The screen on which couples set up PayPal. */
export function goToPaypalSettings(): void {
  const screen = '/edit/payments/paypalcp'
  if (WV.isApp) goToRegistryPath(screen)
  else goTo(mainUrl() + pageAddress('registry-app', { screen }))
}
