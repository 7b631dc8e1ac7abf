import { attempt } from './attempt'
import { phoneBridge } from './phone'

/** Opens a URL outside the app: in the phone's own browser, or in a new tab on the web site. */
export function openOutside(url: string): void {
  const inAppBrowser = phoneBridge()?.InAppBrowser
  if (inAppBrowser) attempt(() => inAppBrowser.open(url, '_system'))
  else attempt(() => window.open(url, '_blank', 'noopener'))
}

/**
 * For clicks on links to other sites. On a phone, another site must not replace the app: there is no Back button, and
 * the site could use the phone's plugins. On the web site, the browser follows the link itself.
 */
export function openInSystemBrowser(
  press: Event,
  url = (press.currentTarget as HTMLAnchorElement).href,
): void {
  if (!phoneBridge() || !url) return
  press.preventDefault()
  openOutside(url)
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
