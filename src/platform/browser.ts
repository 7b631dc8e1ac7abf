import { attempt } from './attempt'
import { phoneBridge } from './phone'

/** Opens an address in the phone's own browser, or in a new tab where there is no phone. */
export function openSystemBrowser(url: string): void {
  const inAppBrowser = phoneBridge()?.InAppBrowser
  if (inAppBrowser) attempt(() => inAppBrowser.open(url, '_system'))
  else openNewTab(url)
}

export function openNewTab(url: string): void {
  attempt(() => window.open(url, '_blank', 'noopener'))
}

/** From now on the page's own window-open shows the address in a window of the app, which has a way back. */
export function useInAppBrowser(): void {
  const inAppBrowser = phoneBridge()?.InAppBrowser
  if (inAppBrowser) window.open = inAppBrowser.open.bind(inAppBrowser) as unknown as typeof window.open
}
