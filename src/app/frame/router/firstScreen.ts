import type { RouteLocationResolved, Router } from 'vue-router'
import { fetchAhead } from '@/shell/fetchAhead'

function firstRoute(router: Router): RouteLocationResolved {
  const route = router.resolve(router.options.history.location)
  const redirect = route.matched.at(-1)?.redirect
  return typeof redirect === 'string' ? router.resolve(redirect) : route
}

/** Fetches the scripts of the screen that the page's address names, before the router has started. */
export function fetchFirstScreen(router: Router): void {
  const { matched, meta } = firstRoute(router)
  const page = matched.at(-1)?.components?.default
  if (typeof page === 'function') fetchAhead(page as () => Promise<unknown>)
  fetchAhead(meta.needs)
}

/** Sends the requests of the screen that is about to be drawn; its own loads join them and show how they end. */
export async function askForFirstData(router: Router): Promise<void> {
  const stores = await router.currentRoute.value.meta.needs?.().catch(() => [])
  void Promise.allSettled((stores ?? []).map((useStore) => useStore().ensure()))
}
