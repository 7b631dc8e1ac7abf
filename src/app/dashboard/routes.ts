import { screen } from '../common/routing/screen'

export const dashboardRoutes = [
  screen(
    '/dashboard',
    'Dashboard',
    { navigationTab: 'dashboard', needs: async () => (await import('./needs')).needs },
    () => import('./Dashboard.vue'),
  ),
  screen(
    '/travel-deals',
    'Travel Deals',
    {
      layout: 'full-width',
      navigationTab: 'deals',
      needs: async () => [(await import('../store/travel_deals')).useTravelDealsStore],
    },
    () => import('./TravelDealsPage.vue'),
  ),
]
