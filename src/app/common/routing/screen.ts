import type { RouteMeta, RouteRecordRaw } from 'vue-router'
import type { NavigationTab, SideMenuName } from './routeMeta'

const withSideMenu = (menu: SideMenuName, navigationTab: NavigationTab, menuRoute: string): RouteMeta => ({
  layout: 'side-menu',
  menu,
  navigationTab,
  menuRoute,
})

export const editTab = withSideMenu('edit-side-menu', 'registry', '/edit/menu')
export const shareTab = withSideMenu('share-side-menu', 'share', '/share/menu')
export const guestsTab = withSideMenu('rsvp-side-menu', 'rsvp', '/guest/menu')

/**
 * A row of the route table. Further paths are aliases: the address keeps them. The name is the screen's title
 * (`meta.name`); several screens can share one.
 */
export function screen(
  path: string | [path: string, ...aliases: string[]],
  name: string | undefined,
  meta: RouteMeta,
  page: () => Promise<object>,
): RouteRecordRaw {
  const [first, ...alias] = typeof path === 'string' ? [path] : path
  return { path: first, alias, component: page, meta: { ...meta, name } }
}

/** A tab's menu page has no screen of its own: a phone shows the menu, a wide screen another page. */
export function menuPage(tab: RouteMeta, name: string, desktopRedirect: string): RouteRecordRaw {
  const { menuRoute = '/', ...meta } = tab
  return {
    path: menuRoute,
    component: { render: () => null },
    meta: { ...meta, name, isMobileMenu: true, desktopRedirect },
  }
}
