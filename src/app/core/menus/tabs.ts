/*
 * Turns the tab of the current route and two numbers about the couple into the five entries of the
 * top bar, and picks the menus that go with that tab. Both exported functions work out a new
 * result from their arguments, so they must be called again when these change. The website label
 * also depends on a feature flag read at that moment.
 */
import { featureFlag } from '@/shell/session/wv'
import type { NavigationTab } from '../router/routeMeta'
import { buildEditMenus, buildGuestMenus, buildShareMenus, type MenuGroup } from './menus'

export type TabName = 'dashboard' | 'registry' | 'site' | 'deals' | 'rsvp'

export interface TopTab {
  name: TabName
  title: string
  mobileTitle: string
  href: string
  active: boolean
}

interface Couple {
  use_site: number
  responseCount: number
}

function websiteTabLabel(useSite: number): string {
  if (!useSite) return 'Design'
  return featureFlag('renameWebsiteTab') ? 'Your Page' : 'Website'
}

export function buildTopTabs(current: NavigationTab | undefined, couple: Couple): TopTab[] {
  const { use_site, responseCount } = couple
  const website = websiteTabLabel(use_site)
  // Two route tabs have no entry here: 'design' lights up 'site', while 'share' lights up nothing,
  // although menusOfTab has menus for it. Without a fourth argument the phone gets the full title.
  const tab = (name: TabName, title: string, href: string, mobileTitle = title): TopTab => ({
    name,
    title,
    mobileTitle,
    href,
    active: current === name || (name === 'site' && current === 'design'),
  })
  return [
    tab('dashboard', 'Dashboard', '/dashboard', 'Dash'),
    tab('registry', 'Registry', '/edit/regitems'),
    tab('site', website, use_site ? '/site' : '/design'),
    tab('deals', 'Travel Deals', '/travel-deals'),
    tab('rsvp', 'Guests & RSVP', responseCount > 0 ? '/guest/rsvp-responses' : '/guest/contact-collector'),
  ]
}

/** What a phone offers beneath the bar, as the side menu does on wide screens. */
export function menusOfTab(current: NavigationTab | undefined, useSite: number): MenuGroup[] {
  if (current === 'registry') return buildEditMenus(useSite)
  if (current === 'rsvp') return buildGuestMenus()
  if (current === 'share') return buildShareMenus(useSite)
  return []
}
