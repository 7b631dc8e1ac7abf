/*
 * Starts the older sign-up and the payment set-up behind a temporary starting page. Both put their
 * data in place first and then share `initSignup`, which starts analytics and renders the app. The
 * sign-up requests its data, whereas the payment set-up takes a session that already exists.
 */
import { createApp, type App } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { pageClient } from '@/shell/http'
import { replacePage, reloadRestoredPage } from '@/shell/pages'
import { bearerHeader } from '@/shell/session/requestHeaders'
import { takeHandedOverSession } from '@/shell/session/paymentSetup'
import { WV } from '@/shell/session/wv'
import { redirectNewCouple } from '../afterSignup'
import { refuseWithoutCookies } from '../refuseWithoutCookies'
import { setStartData, startData } from '../startData'
import { takeStartReply } from '../startReply'
import { renderApp } from './renderApp'
import StartingPage from './StartingPage.vue'

let starting: App | undefined

function initSignup(): Promise<void> {
  productAnalytics.start(startData().mixpanel_key)
  // The callback keeps the starting page until the new app is ready, then frees `#app` for it.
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
    // The reply must be stored before `initSignup`, which reads the analytics key from the start
    // data.
    takeStartReply(reply)
    await initSignup()
  })
}

export function startPaymentSetup(): void {
  reloadRestoredPage()
  // On the web site, the page contains the session.
  const record = takeHandedOverSession() ?? (WV.isApp ? undefined : (WV.data ?? { ...WV }))
  // After a reload the record is missing. The registry app loads it again, and returns here if necessary.
  if (!record) return replacePage('registry-app')
  setStartData(record)
  showWhileStarting(initSignup)
}
