import { pageSession } from './session/session'

export type PageName =
  'index' | 'registry-app' | 'classic-pages' | 'signup-wizard' | 'signup' | 'payment-setup'

interface Target {
  /** Screen within the page: a route ("/edit/payments") or a classic hash ("edit/regitems"). */
  screen?: string
  query?: Record<string, string>
}

const withoutSlash = (screen: string) => screen.replace(/^\//, '')

function webAddress(page: PageName, screen: string): string {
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

/** The address of one of the app's page documents, or of the web site's page that stands for it. */
export function pageAddress(page: PageName, { screen = '', query }: Target = {}): string {
  const search = query ? `?${new URLSearchParams(query)}` : ''
  if (!pageSession.isApp) return webAddress(page, screen) + search
  const fragment = page === 'registry-app' && screen ? `/${withoutSlash(screen)}` : screen
  // Without a screen there is no "#", so the page loads anew even from itself.
  return `${page}.html${search}${fragment ? `#${fragment}` : ''}`
}

/** Moves to another page document: a full load, unless only the screen within the same page changes. */
export function openPage(page: PageName, target?: Target): void {
  goTo(pageAddress(page, target))
}

/** The same for a screen that was only passed through: the way back leads past it. */
export function replacePage(page: PageName, target?: Target): void {
  location.replace(pageAddress(page, target))
}

export function goTo(address: string): void {
  location.assign(address)
}

/**
 * The browser's way back can show a page as it was left: on its way out, with a choice under way, or with the data
 * of a couple that has signed out since.
 */
export function startAfreshOnReturn(): void {
  window.addEventListener('pageshow', ({ persisted }) => persisted && location.reload())
}
