import { screen } from '../common/routing/screen'

export const dashboardRoutes = [
  screen('/dashboard', 'Dashboard', { navigationTab: 'dashboard' }, () => import('./Dashboard.vue')),
  screen(
    '/travel-deals',
    'Travel Deals',
    { layout: 'full-width', navigationTab: 'deals' },
    () => import('./TravelDealsPage.vue'),
  ),
]
