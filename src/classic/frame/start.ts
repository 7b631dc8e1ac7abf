import { createApp, type App as VueApp } from 'vue'
import { whenReady } from '@/platform/device'
import { setPageGlobal } from '@/platform/pageGlobals'
import { withTimeout } from '@/shell/guards/withTimeout'
import { reloadRestoredPage } from '@/shell/pages'
import { App } from '../shell/app'
import { getAppData, onAppData, takePageData } from '../shell/start/appData'
import { changeLang } from '../shell/tools/bodyClasses'
import { intercomClient } from '../shell/tools/intercomClient'
import OurRegistry from './OurRegistry.vue'
import { reloadIframe } from '../shell/tools/preview'
import { router } from '../shell/navigation/router'
import { RouterConfig } from './routerConfig'
import { fetchScreen } from './screenOf'
import { shown } from './showHash'

const PREVIEW_RELOADS_EVERY = 15_000
const DEFAULT_HASH_AFTER = 10
/** In milliseconds. The bars are there meanwhile. */
const SCREEN_TIMEOUT = 500

let view: VueApp | undefined
let firstScreen: Promise<void> | undefined

/** Renders the page, or updates it with newly loaded data. */
async function appCB(): Promise<void> {
  // Rendering page and screen together needs only one layout. If the screen takes too long, the page is rendered
  // first.
  if (!view && firstScreen) await withTimeout(firstScreen, SCREEN_TIMEOUT)
  if (!view) {
    view = createApp(OurRegistry)
    view.mount('#app')
    // There is no previous screen for a transition.
    router.blockNativeTransition = true
  }
  router.initialize()
  intercomClient.boot()
  setTimeout(() => {
    if (!location.hash && shown.leavingFor === undefined) router.replaceHash(RouterConfig.getDefaultHash())
  }, DEFAULT_HASH_AFTER)
}

/** The popup that imports contacts calls this function. */
function receiveImportedContacts(): void {
  setPageGlobal('googleImportCallback', (contacts: unknown[]) => (App.googleImportContacts = contacts))
}

/** The app loads the couple's data from the server; on the web site it is part of the page. */
export async function startClassicPages(): Promise<void> {
  changeLang(App.lang)
  receiveImportedContacts()
  setInterval(reloadIframe, PREVIEW_RELOADS_EVERY)
  router.start()
  if (!router.isSupported) return
  reloadRestoredPage()
  onAppData(appCB)
  if (App.isApp) {
    const { screen } = RouterConfig.findComponent(location.hash)
    if (screen) firstScreen = fetchScreen(screen)
    await whenReady()
    await getAppData()
  } else {
    await takePageData()
  }
}
