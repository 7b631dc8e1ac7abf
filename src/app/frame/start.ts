import { createApp } from 'vue'
import { productAnalytics } from '@/platform/analytics'
import { isRecord } from '@/shell/guards/shape'
import { initPushNotifications } from '@/shell/native/pushNotifications'
import { identifyMobileUser } from '@/shell/native/signedInUser'
import { openPage, startAfreshOnReturn } from '@/shell/pages'
import { showFailedToLoadUserData } from '@/shell/roadblock/roadblock'
import { WV, type BootData } from '@/shell/session/wv'
import { registryStore } from '../store'
import { ask } from '../requests/changes'
import AppRoot from './AppRoot.vue'
import { codeFirst } from './router/codeFirst'
import { createRegistryRouter } from './router/router'

const BOOT_DELAY = 100

async function fetchBootData(path: string, complaint: string): Promise<Partial<BootData>> {
  const reply = await ask(path)
  if (!isRecord(reply) || !isRecord(reply.data)) throw new Error(complaint)
  return reply.data
}

async function askForCode(path: string): Promise<void> {
  Object.assign(WV, await fetchBootData(path, 'Bad response structure from tfa'))
  // The router reads the address when it is made, so this is the first screen it shows.
  history.replaceState(history.state, '', `#${path}`)
}

function enter(bootData: Partial<BootData>): void {
  Object.assign(WV, bootData)
  void initPushNotifications()
  productAnalytics.start(WV.mixpanel_key, WV.user_id)
  void identifyMobileUser()
  if (!WV.needs_setup) return
  localStorage.setItem('appData', JSON.stringify(WV))
  openPage('payment-setup')
}

/** Fetches what the app needs to know about the couple and shows it; a failure shows the way to try again. */
export async function loadAppUserData(): Promise<void> {
  let wanted = 'user'
  try {
    const bootData = await fetchBootData('/our-registry', 'Bad response structure from /our-registry')
    if (bootData.tfa_required && bootData.redirect_to) {
      wanted = 'tfa'
      await askForCode(bootData.redirect_to)
    } else enter(bootData)
  } catch (error) {
    console.error(`Cannot load ${wanted} data`, error)
    showFailedToLoadUserData(loadAppUserData)
    throw error
  }
  await mountApp()
}

async function mountApp(): Promise<void> {
  const router = createRegistryRouter()
  router.beforeEach(codeFirst)
  const root = createApp(AppRoot).use(registryStore).use(router)
  await router.isReady()
  root.mount('#app')
}

/** The web site's page already holds what the app has to fetch. */
export async function startRegistryApp(): Promise<void> {
  startAfreshOnReturn()
  try {
    if (WV.isApp) {
      await new Promise((resolve) => setTimeout(resolve, BOOT_DELAY))
      await loadAppUserData()
    } else {
      productAnalytics.start(WV.mixpanel_key, WV.user_id)
      await mountApp()
    }
  } catch (error) {
    console.debug('The page covers itself and offers ways on:', error)
  }
}
