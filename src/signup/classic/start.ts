import { createApp, type App } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { attempt } from '@/platform/attempt'
import { pageClient } from '@/shell/http'
import { replacePage, reloadRestoredPage } from '@/shell/pages'
import { bearerHeader } from '@/shell/session/requestHeaders'
import { WV } from '@/shell/session/wv'
import { redirectNewCouple } from '../afterSignup'
import { refuseWithoutCookies } from '../refuseWithoutCookies'
import { isStartData, readStartReply } from '../startReply'
import { renderApp } from './renderApp'
import StartingPage from './StartingPage.vue'

const HAND_OVER = 'appData'

let starting: App | undefined

function initSignup(data: Record<string, unknown>): Promise<void> {
  WV.data = data
  if (typeof data.mixpanel_key === 'string' && data.mixpanel_key) productAnalytics.start(data.mixpanel_key)
  return renderApp(() => starting?.unmount())
}

function showWhileStarting(start: () => Promise<void>): void {
  starting = createApp(StartingPage, { start })
  starting.mount('#app')
}

export function startSignup(): void {
  if (refuseWithoutCookies() || redirectNewCouple()) return
  showWhileStarting(async () => {
    const { data: reply } = await pageClient.get<unknown>(`${WV.wvHost}signup`, { headers: bearerHeader() })
    await initSignup(readStartReply(reply).data)
  })
}

/** The registry app stores its session record here before it opens the payment set-up. */
function takeHandedOverSession(): Record<string, unknown> | undefined {
  const record = attempt<unknown>(() => JSON.parse(localStorage.getItem(HAND_OVER) ?? 'null'))
  localStorage.removeItem(HAND_OVER)
  return isStartData(record) ? record : undefined
}

export function startPaymentSetup(): void {
  reloadRestoredPage()
  // On the web site, the page contains the session.
  const record = takeHandedOverSession() ?? (WV.isApp ? undefined : WV.data)
  if (record) showWhileStarting(() => initSignup(record))
  // After a reload the record is missing. The registry app loads it again, and returns here if necessary.
  else replacePage('registry-app')
}
