import { createRouter, createWebHashHistory, createWebHistory, type RouterHistory } from 'vue-router'
import { fetchAhead } from '@/shell/fetchAhead'
import { goTo } from '@/shell/pages'
import { WV } from '@/shell/session/wv'

const steps = {
  type: () => import('./steps/TypeView.vue'),
  couple: () => import('./steps/CoupleView.vue'),
  'date-location': () => import('./steps/DateLocationView.vue'),
  destination: () => import('./steps/DestinationView.vue'),
  payment: () => import('./steps/PaymentView.vue'),
  email: () => import('./steps/EmailView.vue'),
}

const order = Object.entries(steps)

/** While the couple answers one step, the next one arrives. */
function loadStepAfter(name: unknown): void {
  const next = order[order.findIndex(([step]) => step === name) + 1]
  fetchAhead(next?.[1])
}

/** The step that the app's address names can arrive while the start data is on its way. */
export function fetchFirstStep(): void {
  fetchAhead(order.find(([name]) => location.hash === `#/${name}`)?.[1] ?? steps.type)
}

const ownHistory = () => (WV.isApp ? createWebHashHistory() : createWebHistory('/signup/'))

export function createSignupRouter(history: RouterHistory = ownHistory()) {
  const router = createRouter({
    history,
    routes: [
      ...order.map(([name, component]) => ({ path: `/${name}`, name, component })),
      { path: '/:other(.*)*', redirect: '/type' },
    ],
    scrollBehavior: (_to, _from, savedPosition) => savedPosition ?? { top: 0 },
  })
  // A step's script can be gone after an update of the site. The answers are stored: a fresh start loses nothing.
  router.onError((error, to, from) => {
    console.error(error)
    if (from.matched.length) goTo(router.resolve(to.fullPath).href)
  })
  router.afterEach(({ name }) => void setTimeout(loadStepAfter, 500, name))
  return router
}
