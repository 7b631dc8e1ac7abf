import type { Component } from 'vue'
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
 * Creates a route. Further paths are aliases, which stay in the URL. The name is the screen's title (`meta.name`);
 * several screens can share one.
 */
export function screen(
  path: string | [path: string, ...aliases: string[]],
  name: string | undefined,
  meta: RouteMeta,
  page: Component | (() => Promise<object>),
): RouteRecordRaw {
  const [first, ...alias] = typeof path === 'string' ? [path] : path
  return { path: first, alias, component: page, meta: { ...meta, name } }
}

/** The menu page of a tab: phones show the menu, wide screens redirect to another page. */
export function menuPage(tab: RouteMeta, name: string, desktopRedirect: string): RouteRecordRaw {
  const { menuRoute = '/', ...meta } = tab
  return {
    path: menuRoute,
    component: { render: () => null },
    meta: { ...meta, name, isMobileMenu: true, desktopRedirect },
  }
}
