import { attempt } from './attempt'
import { phoneBridge } from './phone'

/** Opens a URL in the phone's own browser, or in a new tab on the web site. */
export function openSystemBrowser(url: string): void {
  const inAppBrowser = phoneBridge()?.InAppBrowser
  if (inAppBrowser) attempt(() => inAppBrowser.open(url, '_system'))
  else openNewTab(url)
}

export function openNewTab(url: string): void {
  attempt(() => window.open(url, '_blank', 'noopener'))
}

/**
 * Opens a new tab whose URL follows later. Browsers allow this only directly after a tap, not after a request.
 * Returns a function that sets the URL, or `undefined` if the tab was blocked.
 */
export function openWaitingTab(text: string): ((url: string) => void) | undefined {
  const tab = attempt(() => window.open('', '_blank'))
  if (!tab) return undefined
  // The other page must not get access to this one.
  tab.opener = null
  attempt(() => (tab.document.body.textContent = text))
  // The couple may have closed it meanwhile.
  return (url) => void attempt(() => tab.location.replace(url))
}

/** Makes `window.open` use the app's in-app browser, which has a button to return. */
export function useInAppBrowser(): void {
  const inAppBrowser = phoneBridge()?.InAppBrowser
  if (inAppBrowser) window.open = inAppBrowser.open.bind(inAppBrowser) as unknown as typeof window.open
}
