import 'vue-router'

type LayoutName = 'default' | 'full-width' | 'side-menu' | 'none'
export type NavigationTab =
  'dashboard' | 'registry' | 'site' | 'design' | 'gifts' | 'rsvp' | 'share' | 'deals'
export type SideMenuName = 'edit-side-menu' | 'share-side-menu' | 'rsvp-side-menu'

declare module 'vue-router' {
  interface RouteMeta {
    /** The screen's title. Several screens can share one, so that a sub-page marks the menu entry of its parent. */
    name?: string
    /** The frame around the page; "default" when missing. */
    layout?: LayoutName
    navigationTab?: NavigationTab
    menu?: SideMenuName
    /** The target of Back on phones: the menu page of the tab. */
    menuRoute?: string
    /** Whether this is the menu page of a tab, on which phones show only the menu. */
    isMobileMenu?: boolean
    /** Wide screens redirect from the menu page to this path. */
    desktopRedirect?: string
    /** The side menu entry to mark, if it is not the one with the screen's name. */
    menuItemName?: string
    /** The kind of guest message that the message screens handle. */
    type?: 'email' | 'rsvp' | 'sent'
    /** Links open the classic screen with the same path. */
    preferWV1Link?: boolean
  }
}

export const NOT_FOUND = '404'
