import { websiteTabLabel, type BarTab, type TabName } from '@/shell/bars/barTab'
import { featureFlag } from '@/shell/session/wv'
import type { NavigationTab } from '../../common/routing/routeMeta'
import { buildEditMenus, buildGuestMenus, buildShareMenus, type MenuGroup } from './menus'

interface Couple {
  use_site: number
  responseCount: number
}

export function buildTopTabs(current: NavigationTab | undefined, couple: Couple): BarTab[] {
  const { use_site, responseCount } = couple
  const website = websiteTabLabel(Boolean(use_site), featureFlag('renameWebsiteTab'))
  const tab = (name: TabName, title: string, href: string, mobileTitle = title): BarTab => ({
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
export function menusOfTab(current: NavigationTab | undefined, useSiteStore: number): MenuGroup[] {
  if (current === 'registry') return buildEditMenus(useSiteStore)
  if (current === 'rsvp') return buildGuestMenus()
  if (current === 'share') return buildShareMenus(useSiteStore)
  return []
}
