/*
 * Joins the route records of the app's sections into one table and gives a route name to those
 * whose title occurs once. Their order hardly matters, as vue-router ranks paths by how specific
 * they are, so the catch-all route takes only what no other path fits.
 */
import type { RouteRecordRaw } from 'vue-router'
import { dashboardRoutes } from '../../dashboard/routes'
import { giftRoutes } from '../../gifts/routes'
import { guestRoutes } from '../../guests/routes'
import { settingsRoutes } from '../../settings/routes'
import { shareRoutes, siteRoutes } from '../../site/routes'
import { NOT_FOUND } from '../../common/routing/routeMeta'
import { editTab, guestsTab, menuPage, screen, shareTab } from '../../common/routing/screen'

const table: RouteRecordRaw[] = [
  { path: '/', redirect: '/dashboard' },
  { path: '/home', redirect: '/dashboard' },
  menuPage(editTab, 'Edit', '/edit/payments'),
  menuPage(shareTab, 'Share', '/share/print-cards'),
  menuPage(guestsTab, 'RSVP', '/guest/contact-collector'),
  ...dashboardRoutes,
  ...settingsRoutes,
  ...giftRoutes,
  ...guestRoutes,
  ...siteRoutes,
  ...shareRoutes,
  screen('/edit/dummy', 'Edit Dummy', editTab, () => import('../pages/DummyPage.vue')),
  screen(
    '/test',
    'Test',
    { navigationTab: 'dashboard', preferWV1Link: true },
    () => import('../pages/TestPage.vue'),
  ),
  screen('/:path(.*)*', NOT_FOUND, { navigationTab: 'dashboard' }, () => import('../pages/NotFoundPage.vue')),
]

const titles = table.map((route) => route.meta?.name)
/**
 * For the titles A, B, A the first and last index of A are 0 and 2, so neither route is named,
 * while B has 1 twice and is.
 */
const isUnique = (name: string) => titles.indexOf(name) === titles.lastIndexOf(name)

/** A second route with the same name would replace the first, so only unique titles are used as route names. */
export const routes = table.map((route): RouteRecordRaw =>
  route.meta?.name && isUnique(route.meta.name) ? { ...route, name: route.meta.name } : route,
)
