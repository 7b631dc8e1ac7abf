import 'vue-router'

type LayoutName = 'default' | 'full-width' | 'side-menu' | 'none'
export type NavigationTab =
  'dashboard' | 'registry' | 'site' | 'design' | 'gifts' | 'rsvp' | 'share' | 'deals'
export type SideMenuName = 'edit-side-menu' | 'share-side-menu' | 'rsvp-side-menu'

declare module 'vue-router' {
  interface RouteMeta {
    /** The screen's title. Several screens can share one: that is how a sub-page marks its menu entry. */
    name?: string
    /** The frame around the page; "default" when missing. */
    layout?: LayoutName
    navigationTab?: NavigationTab
    menu?: SideMenuName
    /** Where "back" leads on a phone: the tab's menu page. */
    menuRoute?: string
    /** The tab's menu page: a phone shows only the menu there. */
    isMobileMenu?: boolean
    /** Wide screens show this path in place of the menu page. */
    desktopRedirect?: string
    /** The side menu entry to mark when the screen's own name matches none. */
    menuItemName?: string
    /** The kind of guest message that the message screens handle. */
    type?: 'email' | 'rsvp' | 'sent'
    /** Links lead to the classic screen of the same path. */
    preferWV1Link?: boolean
  }
}

export const NOT_FOUND = '404'
