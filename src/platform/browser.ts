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

/**
 * A new tab whose address comes later: opened at the tap itself, since a browser blocks it after a request. Gives the
 * way to show a page there, or nothing when the tab was blocked all the same.
 */
export function openWaitingTab(text: string): ((url: string) => void) | undefined {
  const tab = attempt(() => window.open('', '_blank'))
  if (!tab) return undefined
  // What will be shown there gets no hold on this page.
  tab.opener = null
  attempt(() => (tab.document.body.textContent = text))
  // The couple may have closed it meanwhile.
  return (url) => void attempt(() => tab.location.replace(url))
}

/** From now on the page's own window-open shows the address in a window of the app, which has a way back. */
export function useInAppBrowser(): void {
  const inAppBrowser = phoneBridge()?.InAppBrowser
  if (inAppBrowser) window.open = inAppBrowser.open.bind(inAppBrowser) as unknown as typeof window.open
}
