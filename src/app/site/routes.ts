/*
 * Defines the routes of the couple's website, its cover photo editor and the sharing tab. The
 * website's routes all show the same page and differ in the part it scrolls to. Pages are imported
 * when their route is first visited.
 */
import type { RouteMeta, RouteRecordRaw } from 'vue-router'
import { editTab, screen, shareTab } from '../common/routing/screen'

const site: RouteMeta = { layout: 'full-width', navigationTab: 'site' }
/**
 * The keys after the spread win over those of editTab.
 */
const cover: RouteMeta = { ...editTab, menuRoute: '/edit/cover', preferWV1Link: true }
/**
 * Shared by both print card routes, with and without a section.
 */
const printCards = () => import('./print/PrintCards.vue')

/** A section of the website. */
function sitePage(path: string, name: string, scrollToModule?: string): RouteRecordRaw {
  // The module to scroll to reaches the page as a prop; for /site it is undefined.
  return {
    ...screen(path, name, site, () => import('./page/SitePage.vue')),
    props: { scrollToModule },
  } as RouteRecordRaw
}

export const siteRoutes = [
  sitePage('/site', 'Site Page'),
  sitePage('/site/cover', 'Site Cover', 'module_cover'),
  sitePage('/site/wedding-date', 'Site Page Date', 'module_wedding_date'),
  sitePage('/site/contact-person', 'Site Page Contact', 'module_contact_us'),
  sitePage('/site/honeymoon-destination', 'Site Page Honeymoon', 'module_honeymoon'),
  screen('/edit/cover', 'Edit Cover Photo', cover, () => import('./photos/CoverPhotoPage.vue')),
]

export const shareRoutes = [
  screen('/share/url', 'Share Url', shareTab, () => import('./share/ShareUrl.vue')),
  screen('/share/print-cards', 'Print Cards', shareTab, printCards),
  screen('/share/print-cards/:section', 'Print Cards', shareTab, printCards),
]
