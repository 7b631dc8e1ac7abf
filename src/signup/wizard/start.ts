import { createApp, type App } from 'vue'
import { RouterView } from 'vue-router'
import { productAnalytics } from '@/platform/tracking/analytics'
import { bootDelay } from '@/shell/bootDelay'
import { openPage } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import LoadingOverlay from '@/ui/status/LoadingOverlay.vue'
import { redirectNewCouple } from '../afterSignup'
import { captureCampaignParams } from '../campaignParams'
import { refuseWithoutCookies } from '../refuseWithoutCookies'
import { setStartData, startData } from '../startData'
import { createSignupRouter, fetchFirstStep } from './router'

async function mountSignupApp(waiting?: App): Promise<void> {
  productAnalytics.start(startData().mixpanel_key, WV.user_id)
  const router = createSignupRouter()
  const wizard = createApp(RouterView).use(router)
  await router.isReady()
  waiting?.unmount()
  wizard.mount('#app')
}

async function loadSignupStartData(): Promise<void> {
  const wait = bootDelay()
  // On the web site no request is needed before the last step.
  const requests = import('../requests')
  fetchFirstStep()
  const waiting = createApp(LoadingOverlay, { busy: true })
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

export function startSignupWizard(): void {
  captureCampaignParams()
  if (refuseWithoutCookies() || redirectNewCouple()) return
  if (WV.isApp) return void loadSignupStartData().catch(leaveForStartPage)
  setStartData(WV.data)
  mountSignupApp().catch(leaveForStartPage)
}
