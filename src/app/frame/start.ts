/*
 * Starts the registry app and puts it on the page. In the app, the boot data is loaded first and
 * either fills the session or leads to the screen that asks for a code; on the web site that step
 * is skipped. Both ways share the WV session object and end in mountApp, which mounts the root
 * component only after the router's first navigation. If loading fails, mountApp is not reached
 * until a retry succeeds.
 */
import { createApp } from 'vue'
import type { Router } from 'vue-router'
import { productAnalytics } from '@/platform/tracking/analytics'
import { bootDelay } from '@/shell/bootDelay'
import { isRecord, isSet } from '@/shell/guards/shape'
import { keepNextPage, linkToThisScreen } from '@/shell/linkedScreen'
import { initPushNotifications } from '@/shell/native/pushNotifications'
import { identifyMobileUser } from '@/shell/native/signedInUser'
import { reloadRestoredPage } from '@/shell/pages'
import { showFailedToLoadUserData } from '@/shell/roadblock/roadblock'
import { openPaymentSetup } from '@/shell/session/paymentSetup'
import { addToSession, WV } from '@/shell/session/wv'
import { takeStartReply } from '@/shell/startRequest'
import { endpoint } from '../addresses/urlFilters'
import { registryStore } from '../store'
import { ask } from '../requests/changes'
import { drawFirst } from '../requests/firstFrame'
import AppRoot from './AppRoot.vue'
import { codeFirst } from './router/codeFirst'
import { askForFirstData, fetchFirstScreen } from './router/firstScreen'
import { createRegistryRouter } from './router/router'

const BOOT_PATH = '/our-registry'

async function askForSession(): Promise<unknown> {
  await bootDelay()
  return ask(BOOT_PATH)
}

async function fetchBootData(path: string, complaint: string): Promise<Record<string, unknown>> {
  const reply = await (path === BOOT_PATH ? takeStartReply(endpoint(path), askForSession) : ask(path))
  // A reply of any other shape ends here as an error with the caller's words, before anything is
  // added to the session.
  if (!isRecord(reply) || !isRecord(reply.data)) throw new Error(complaint)
  return reply.data
}

async function askForCode(router: Router, path: string): Promise<void> {
  addToSession(await fetchBootData(path, 'Bad response structure from tfa'))
  keepNextPage(linkToThisScreen())
  // The router has not started yet, so this sets its first screen.
  router.options.history.replace(path)
}

function enter(bootData: Record<string, unknown>): void {
  addToSession(bootData)
  void initPushNotifications()
  productAnalytics.start(WV.mixpanel_key, WV.user_id)
  void identifyMobileUser()
  if (WV.needs_setup) openPaymentSetup(WV)
}

/** Loads the session data and mounts the app. After a failure it shows the road-block with a Retry button. */
export async function loadAppUserData(router = createRegistryRouter()): Promise<void> {
  let wanted = 'user'
  try {
    const bootData = await fetchBootData(BOOT_PATH, 'Bad response structure from /our-registry')
    const { tfa_required, redirect_to } = bootData
    if (isSet(tfa_required) && typeof redirect_to === 'string' && redirect_to) {
      wanted = 'tfa'
      await askForCode(router, redirect_to)
    } else enter(bootData)
  } catch (error) {
    console.error(`Cannot load ${wanted} data`, error)
    // The retry can take the same router, because mountApp, which adds the guard and the listener,
    // has not run at this point.
    showFailedToLoadUserData(() => loadAppUserData(router))
    // Thrown again so that mountApp below is not reached without session data.
    throw error
  }
  await mountApp(router)
}

async function mountApp(router: Router): Promise<void> {
  router.beforeEach(codeFirst)
  // The router ignores changes of the URL before its first navigation has ended, but a deep link can arrive earlier.
  let linked: string | undefined
  // Listening has to begin before use(router), which starts the first navigation. If several links
  // arrive, the last one wins.
  const stopListening = router.options.history.listen((address) => (linked = address))
  const root = createApp(AppRoot).use(registryStore).use(router)
  await router.isReady().finally(stopListening)
  if (linked) await router.replace(linked)
  if (askForFirstData(router)) drawFirst()
  root.mount('#app')
}

/** On the web site, the page contains the session data. */
export async function startRegistryApp(): Promise<void> {
  reloadRestoredPage()
  try {
    const router = createRegistryRouter()
    fetchFirstScreen(router)
    if (WV.isApp) await loadAppUserData(router)
    else {
      productAnalytics.start(WV.mixpanel_key, WV.user_id)
      await mountApp(router)
    }
  } catch (error) {
    // The error ends here, so callers of this function get no rejection.
    console.debug('The page covers itself and offers ways on:', error)
  }
}
