import { createRouter, createWebHashHistory, createWebHistory, type RouterHistory } from 'vue-router'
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
  next?.[1]().catch((error: unknown) => console.debug('The next step comes later:', error))
}

const ownHistory = () => (WV.isApp ? createWebHashHistory() : createWebHistory('/signup/'))

export function createSignupRouter(history: RouterHistory = ownHistory()) {
  const router = createRouter({
    history,
    routes: [
      ...order.map(([name, component]) => ({ path: `/${name}`, name, component })),
      { path: '/:other(.*)*', redirect: { name: 'type' } },
    ],
    scrollBehavior: (_to, _from, savedPosition) => savedPosition ?? { top: 0 },
  })
  router.afterEach(({ name }) => void setTimeout(loadStepAfter, 500, name))
  return router
}
