import { createApp, type App } from 'vue'
import { RouterView } from 'vue-router'
import { productAnalytics } from '@/platform/analytics'
import { openPage, replacePage } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import LoadingOverlay from '@/ui/LoadingOverlay.vue'
import { captureCampaignParams } from '../campaignParams'
import { hasSignedUp } from '../signupData'
import { startData } from '../startData'
import { createSignupRouter, fetchFirstStep } from './router'

const BOOT_DELAY = 100

async function mountSignupApp(waiting?: App): Promise<void> {
  productAnalytics.start(startData().mixpanel_key, WV.user_id)
  const router = createSignupRouter()
  const wizard = createApp(RouterView).use(router)
  await router.isReady()
  waiting?.unmount()
  wizard.mount('#app')
}

async function loadSignupStartData(): Promise<void> {
  const wait = new Promise((resolve) => setTimeout(resolve, BOOT_DELAY))
  // The web site's visitors need no request before their last step.
  const requests = import('../requests')
  fetchFirstStep()
  const waiting = createApp(LoadingOverlay, { loading: true })
  waiting.mount('#app')
  const [{ fetchSignupStartData }] = await Promise.all([requests, wait])
  await fetchSignupStartData()
  await mountSignupApp(waiting)
}

function leaveForStartPage(error: unknown): void {
  console.error(error)
  window.alert('An unexpected error occurred.')
  openPage('index')
}

const isWayBack = () =>
  performance.getEntriesByType('navigation').some((entry) => 'type' in entry && entry.type === 'back_forward')

/** The way back from the registry must not lead a new couple into an empty sign-up. */
const returnToRegistry = () => replacePage('registry-app', { screen: 'dashboard' })

export function startSignupWizard(): void {
  captureCampaignParams()
  // The browser can bring this page back as it was left: with the account already created.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return
    if (hasSignedUp()) returnToRegistry()
    else location.reload()
  })
  if (hasSignedUp() && isWayBack()) returnToRegistry()
  else if (WV.isApp) loadSignupStartData().catch(leaveForStartPage)
  else mountSignupApp().catch(leaveForStartPage)
}
