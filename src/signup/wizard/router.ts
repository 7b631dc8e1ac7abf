import { createRouter, createWebHashHistory, createWebHistory, type RouterHistory } from 'vue-router'
import { fetchAhead } from '@/shell/fetchAhead'
import { goTo } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { stepAfter, stepList } from './stepList'

/** Fetches the step that the app's URL names while the start data is still loading. */
export function fetchFirstStep(): void {
  const first = stepList.find(({ name }) => location.hash === `#/${name}`) ?? stepList[0]
  fetchAhead(first?.view)
}

const ownHistory = () => (WV.isApp ? createWebHashHistory() : createWebHistory('/signup/'))

export function createSignupRouter(history: RouterHistory = ownHistory()) {
  const router = createRouter({
    history,
    routes: [
      ...stepList.map(({ name, view }) => ({ path: `/${name}`, name, component: view })),
      { path: '/:other(.*)*', redirect: '/type' },
    ],
    scrollBehavior: (_to, _from, savedPosition) => savedPosition ?? { top: 0 },
  })
  // After a new release the script of a step can be missing. Reloading the page loses no answers.
  router.onError((error, to, from) => {
    console.error(error)
    if (from.matched.length) goTo(router.resolve(to.fullPath).href)
  })
  // Fetches the next step while the couple answers this one.
  router.afterEach(({ name }) => void setTimeout(() => fetchAhead(stepAfter(name)?.view), 500))
  return router
}
