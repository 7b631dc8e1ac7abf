import { websiteTabLabel, type BarTab, type TabName } from '@/shell/bars/barTab'
import type { SeenMenu } from '@/shell/bars/seenBars'
import { featureFlag } from '@/shell/session/wv'
import type { NavigationTab } from '../../common/routing/routeMeta'
import { buildEditMenus, buildGuestMenus, buildShareMenus, type MenuGroup } from './menus'

interface Couple {
  usesSite: boolean
  responseCount: number
}

export function buildTopTabs(current: NavigationTab | undefined, couple: Couple): BarTab[] {
  const { usesSite, responseCount } = couple
  const website = websiteTabLabel(usesSite, featureFlag('renameWebsiteTab'))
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
    tab('site', website, usesSite ? '/site' : '/design'),
    tab('deals', 'Travel Deals', '/travel-deals'),
    tab('rsvp', 'Guests & RSVP', responseCount > 0 ? '/guest/rsvp-responses' : '/guest/contact-collector'),
  ]
}

/** The menus below the top bar of phones. Wide screens have the side menu instead. */
export function menusOfTab(current: NavigationTab | undefined, usesSite: boolean): MenuGroup[] {
  if (current === 'registry') return buildEditMenus(usesSite)
  if (current === 'rsvp') return buildGuestMenus()
  if (current === 'share') return buildShareMenus(usesSite)
  return []
}

const lastPart = (path: string) => path.split('/').at(-1) ?? ''

function toSeen({ title, to, items }: MenuGroup): SeenMenu {
  return {
    title,
    opens: items.length > 0,
    screens: (to ? [to] : items.map((entry) => entry.to)).map(lastPart),
  }
}

/** For the next page's first paint. */
export const menusToSee = (usesSite: boolean) => ({
  edit: buildEditMenus(usesSite).map(toSeen),
  guest: buildGuestMenus().map(toSeen),
  share: buildShareMenus(usesSite).map(toSeen),
})
