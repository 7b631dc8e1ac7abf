import { screen } from '../common/routing/screen'
import Dashboard from './Dashboard.vue'
import TravelDealsPage from './TravelDealsPage.vue'

/**
 * Both screens are part of the start script, because couples open them most. As scripts of their own they appear later:
 * on the second visit after an update, Chromium first stores the compiled start script.
 */
export const dashboardRoutes = [
  screen('/dashboard', 'Dashboard', { navigationTab: 'dashboard' }, Dashboard),
  screen('/travel-deals', 'Travel Deals', { layout: 'full-width', navigationTab: 'deals' }, TravelDealsPage),
]
