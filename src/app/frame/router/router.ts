import { createRouter, createWebHashHistory, createWebHistory, type RouterHistory } from 'vue-router'
import { mayLeave } from '@/shell/forms/unsavedWork'
import { reloadPage, reloadPageWhenSafe } from '@/shell/loads/reloadPage'
import { notices } from '@/shell/roadblock/notices'
import { showRoadblock } from '@/shell/roadblock/roadblock'
import { WV } from '@/shell/session/wv'
import { dropFocus } from '@/ui/keptFocus'
import { noteNewScreen } from '../../common/useScreenLoad'
import { reportPageView } from './pageView'
import { routes } from './routes'

/** In the app the route is the hash of the URL, on the web site it is the path. */
const pageHistory = () => (WV.isApp ? createWebHashHistory() : createWebHistory('/our-registry'))

export function createRegistryRouter(history: RouterHistory = pageHistory()) {
  const router = createRouter({
    history,
    routes,
    // Links within the screen do not scroll to the top.
    scrollBehavior: (to, from) => (to.hash && to.path === from.path ? false : { left: 0, top: 0 }),
  })

  router.beforeEach((to, from) => to.path === from.path || mayLeave())

  router.afterEach((to, from, failure) => {
    if (failure) return
    // The message belongs to another screen, whose script could not be loaded.
    notices.roadblock = undefined
    if (to.path !== from.path) {
      dropFocus()
      noteNewScreen(from.matched.length === 0)
    }
    reportPageView(to.path)
  })

  // After a new release, old scripts can be missing on the server, so the page is reloaded.
  router.onError((error, to) => {
    console.error(error)
    const address = router.resolve(to.fullPath).href
    showRoadblock(() => reloadPage(address), { retryAlone: () => reloadPageWhenSafe(address) })
  })
  return router
}
