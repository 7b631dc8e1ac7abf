import { goTo, pageAddress, replacePage } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { mainUrl } from '../startData'

/**
 * Leaves for a screen of the registry app ("/dashboard"). Takes this page's place in the history: the way back
 * must not lead into a sign-up or a choice that is done.
 */
export function goToRegistryPath(screen: string): void {
  replacePage('registry-app', { screen })
}

/** Where couples who want to be paid by PayPal set it up. */
export function goToPaypalSettings(): void {
  const screen = '/edit/payments/paypalcp'
  if (WV.isApp) goToRegistryPath(screen)
  else goTo(mainUrl() + pageAddress('registry-app', { screen }))
}
