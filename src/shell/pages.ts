import { pageSession } from './session/session'

export type PageName =
  'index' | 'registry-app' | 'classic-pages' | 'signup-wizard' | 'signup' | 'payment-setup'

interface Target {
  /** The screen within the page: a route ("/edit/payments") or a classic hash ("edit/regitems"). */
  screen?: string
  query?: Record<string, string>
}

const withoutSlash = (screen: string) => screen.replace(/^\//, '')

function pathOnWebSite(page: PageName, screen: string): string {
  switch (page) {
    case 'index':
      return '/'
    case 'registry-app':
      return `/our-registry/${withoutSlash(screen)}`
    case 'classic-pages':
      return screen ? `/OurRegistry?screenhash=${screen}` : '/OurRegistry'
    default:
      return `/${page === 'signup-wizard' ? 'signup' : page}`
  }
}

/** The URL of an HTML page of the app, or of the corresponding page of the web site. */
export function pageAddress(page: PageName, { screen = '', query }: Target = {}): string {
  const search = query ? `?${new URLSearchParams(query)}` : ''
  if (!pageSession.isApp) return pathOnWebSite(page, screen) + search
  const fragment = page === 'registry-app' && screen ? `/${withoutSlash(screen)}` : screen
  // Without a screen there is no "#", so that opening the URL reloads the page even if it is already open.
  return `${page}.html${search}${fragment ? `#${fragment}` : ''}`
}

/** Opens a URL. This loads the page, unless only the hash of the current page changes. */
export function openPage(page: PageName, target?: Target): void {
  goTo(pageAddress(page, target))
}

/** The same, but replaces the current history entry, so that Back does not return to it. */
export function replacePage(page: PageName, target?: Target): void {
  location.replace(pageAddress(page, target))
}

export function goTo(address: string): void {
  location.assign(address)
}

/** Whether the browser should handle a click itself, as with a modifier key, or whether it was prevented. */
export function isForBrowser(press: MouseEvent): boolean {
  return (
    press.defaultPrevented ||
    press.button !== 0 ||
    press.metaKey ||
    press.ctrlKey ||
    press.shiftKey ||
    press.altKey
  )
}

/**
 * After Back, browsers can restore a page from their cache in an outdated state, for example with the data of a
 * couple that has signed out meanwhile.
 */
export function reloadRestoredPage(): void {
  window.addEventListener('pageshow', ({ persisted }) => persisted && location.reload())
}
