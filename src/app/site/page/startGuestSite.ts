import { useTitle } from '@vueuse/core'
import { createApp, h } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { productAnalytics } from '@/platform/tracking/analytics'
import { WV } from '@/shell/session/wv'
import { useCouple } from '../../common/useCouple'
import { registryStore } from '../../store'
import SitePage from './SitePage.vue'

const GuestSite = {
  setup() {
    const couple = useCouple()
    useTitle(() => couple.names)
    return () => h('main', h(SitePage))
  },
}

/** Starts the website alone, without the app. Its router keeps the URL and has no other screens. */
export function startGuestSite(): void {
  productAnalytics.start(WV.mixpanel_key)
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: GuestSite }],
  })
  createApp(GuestSite).use(registryStore).use(router).mount('#app')
}
