import type { RouteLocationResolved, Router } from 'vue-router'
import { fetchAhead } from '@/shell/fetchAhead'
import type { Loadable } from '../../common/useScreenLoad'
import { useAccountsStore } from '../../store/accounts'
import { useCurrenciesStore } from '../../store/currencies'
import { usePaymentTypeStore } from '../../store/payment_type'
import { usePurchasedStore } from '../../store/purchased'
import { useRegistrantsStore } from '../../store/registrants'
import { useSiteStore } from '../../store/site'
import { useTravelDealsStore } from '../../store/travel_deals'
import { useUserStore } from '../../store/user'

/** The stores for the top of the screens that the app usually starts with. */
const needs: Partial<Record<string, (() => Loadable)[]>> = {
  '/dashboard': [
    useUserStore,
    useRegistrantsStore,
    useSiteStore,
    usePurchasedStore,
    useAccountsStore,
    useCurrenciesStore,
    usePaymentTypeStore,
  ],
  '/travel-deals': [useTravelDealsStore],
}

function firstRoute(router: Router): RouteLocationResolved {
  const route = router.resolve(router.options.history.location)
  const redirect = route.matched.at(-1)?.redirect
  return typeof redirect === 'string' ? router.resolve(redirect) : route
}

/** Fetches the script of the first screen before the router has started. */
export function fetchFirstScreen(router: Router): void {
  const page = firstRoute(router).matched.at(-1)?.components?.default
  if (typeof page === 'function') fetchAhead(page as () => Promise<unknown>)
}

/**
 * Starts loading the data of the first screen. The screen's own loads share these requests. Returns false if it is not
 * known what the screen needs.
 */
export function askForFirstData(router: Router): boolean {
  const stores = needs[router.currentRoute.value.path] ?? []
  void Promise.allSettled(stores.map((useStore) => useStore().ensure()))
  return stores.length > 0
}
