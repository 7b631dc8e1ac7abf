import type { PageName } from './pages'

export interface LinkedScreen {
  page: PageName
  screen: string
}

const REGISTRY = '/our-registry'
const CLASSIC = '/OurRegistry'

/** The screen of the app for a URL of the web site. */
export function screenOfLink({ pathname, searchParams, hash }: URL): LinkedScreen | undefined {
  if (pathname.startsWith(`${REGISTRY}/`)) {
    return { page: 'registry-app', screen: pathname.slice(REGISTRY.length) }
  }
  const screen = searchParams.get('screenhash') || hash.slice(1)
  return pathname.startsWith(CLASSIC) && screen ? { page: 'classic-pages', screen } : undefined
}

/**
 * The parameter of the log-in and the code page with the link that has led there, as a URL of the web site. Anybody can
 * write it into a link, so it only ever selects one of our screens.
 */
const NEXT_PAGE = 'nextpage'

/** These pages open before the log-in is complete, and would ask for another code after it. */
const CODE_PAGE = /^\/our-registry\/(login|signup)\//i

const nextPage = () => new URLSearchParams(location.search).get(NEXT_PAGE)

/** The screen that opens after the log-in, if a link has led there. */
export function nextScreen(): LinkedScreen | undefined {
  try {
    const link = new URL(nextPage() ?? '', location.href)
    const isOwn = link.origin === new URL(location.href).origin && !CODE_PAGE.test(link.pathname)
    return isOwn ? screenOfLink(link) : undefined
  } catch {
    return undefined
  }
}

/** Keeps a link in the URL of this page until the couple has logged in. */
export function keepNextPage(link: string): void {
  const address = new URL(location.href)
  address.searchParams.set(NEXT_PAGE, link)
  history.replaceState(history.state, '', address)
}

/** Fragments of our own: panels of the start page and screens of the app. */
const OWN_FRAGMENT = /^#(home$|signin$|\/)/

/** The server does not see the fragment of a link, but browsers pass it on to the page that it redirects to. */
export function keepFragment(): void {
  const link = nextPage()
  if (link && !link.includes('#') && !OWN_FRAGMENT.test(location.hash)) keepNextPage(link + location.hash)
}

/** The link to the screen that the app shows now, or to the one that follows the log-in. */
export function linkToThisScreen(): string {
  const screen = location.hash.slice(1)
  const isClassic = location.pathname.endsWith('/classic-pages.html')
  return nextPage() ?? (isClassic ? `${CLASSIC}#${screen}` : REGISTRY + screen)
}

/** The query of a page on which the couple has to log in or enter a code, before this screen opens again. */
export const backToThisScreen = () => ({ [NEXT_PAGE]: linkToThisScreen() })
