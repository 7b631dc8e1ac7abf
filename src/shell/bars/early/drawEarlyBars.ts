import { pageGlobal } from '@/platform/pageGlobals'
import { seenBars, type SeenMenu } from '../seenBars'
import { screenPath } from './screenPath'

/** The session data in the pages of the web site. */
interface WebSession {
  isApp?: boolean
  user_id?: number
  needs_setup?: boolean
  userData?: { needToSetupAccount?: boolean }
  registrant_names?: string[]
}

const sections = [['', 'home', 'dashboard'], ['edit'], ['site', 'design'], ['travel-deals'], ['guest']]

/** The index of the tab for a path, by the first part of the path; -1 if there is none. */
export const tabOf = (section: string) => sections.findIndex((names) => names.includes(section))

export const hasEarlyBars = (path: string) => /registry-app|our-registry|classic-pages|OurRegistry/.test(path)

const isClassic = () => /classic-pages|OurRegistry/.test(location.pathname)

/**
 * The log-in code page and the first-run set-up have no bars. The classic pages start with the set-up for new
 * couples.
 */
function hasBars(web: WebSession | undefined): boolean {
  const [section] = screenPath()
  if (section === 'login' || (isClassic() && ['', 'setup'].includes(section))) return false
  return !web || Boolean(web.user_id && !web.needs_setup && !web.userData?.needToSetupAccount)
}

function setText(element: Element | null | undefined, text: string | undefined): void {
  if (text) element?.lastChild?.replaceWith(text)
  else element?.remove()
}

function drawMenus(bar: Element, menus: SeenMenu[] | undefined, screen: string): void {
  const sample = bar.querySelector('li')!
  const entries = (menus ?? []).map(({ title, opens, screens }) => {
    const entry = sample.cloneNode(true) as Element
    const [link, text, arrow] = entry.querySelectorAll('span, svg')
    link!.classList.toggle('active', screens.includes(screen))
    text!.textContent = title
    if (!opens) arrow!.remove()
    return entry
  })
  if (entries.length) sample.replaceWith(...entries)
  else bar.remove()
}

function markTab(tabs: Element[]): void {
  for (const tab of tabs) tab.removeAttribute('aria-current')
  tabs[tabOf(screenPath()[0])]?.setAttribute('aria-current', 'true')
}

/** Adapts the prepared bars to what this couple has last seen on this device. */
export function drawEarlyBars(bars: DocumentFragment): void {
  const session = pageGlobal<WebSession>('WV')
  const web = session?.isApp ? undefined : session
  if (!hasBars(web)) return bars.replaceChildren()

  const seen = seenBars()
  const isWide = matchMedia('(min-width: 992px)').matches
  const tabs = [...bars.querySelectorAll('.top-tabs > a')]
  const [section, screen] = screenPath()

  for (const [index, tab] of tabs.entries()) {
    const { title, mobileTitle } = seen.tabs?.[index] ?? {}
    if (isWide) tab.querySelector('svg')!.remove()
    if (title) setText(tab, isWide ? title : mobileTitle)
  }
  markTab(tabs)
  window.addEventListener('hashchange', () => markTab(tabs))

  setText(bars.querySelector('.couple'), seen.couple ?? web?.registrant_names?.filter(Boolean).join(' & '))
  if (seen.account) setText(bars.querySelector('.account .word'), seen.account)
  if (seen.hasHelloBar && seen.learnMore)
    bars.querySelector('.hello-bar a')!.setAttribute('href', seen.learnMore)
  else bars.querySelector('.hello-bar')!.remove()
  drawMenus(bars.querySelector('.wv-section-bar')!, isWide ? [] : seen.menus?.[section], screen)
  if (!web) return
  for (const link of bars.querySelectorAll<HTMLElement>('[data-web]'))
    link.setAttribute('href', link.dataset.web!)
}
