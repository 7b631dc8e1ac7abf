import { createApp, type App } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { attempt } from '@/platform/attempt'
import { pageClient } from '@/shell/http'
import { replacePage, startAfreshOnReturn } from '@/shell/pages'
import { bearerHeader } from '@/shell/session/requestHeaders'
import { WV } from '@/shell/session/wv'
import { leadNewCoupleOn } from '../afterSignup'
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
  if (leadNewCoupleOn()) return
  showWhileStarting(async () => {
    const { data: reply } = await pageClient.get<unknown>(`${WV.wvHost}signup`, { headers: bearerHeader() })
    await initSignup(readStartReply(reply).data)
  })
}

/** The registry app leaves its session record here before it sends a couple on to choose how they get paid. */
function takeHandedOverSession(): Record<string, unknown> | undefined {
  const record = attempt<unknown>(() => JSON.parse(localStorage.getItem(HAND_OVER) ?? 'null'))
  localStorage.removeItem(HAND_OVER)
  return isStartData(record) ? record : undefined
}

export function startPaymentSetup(): void {
  startAfreshOnReturn()
  // The web site's page already holds the session.
  const record = takeHandedOverSession() ?? (WV.isApp ? undefined : WV.data)
  if (record) showWhileStarting(() => initSignup(record))
  // After a reload the record is gone. The registry app asks the service again, and leads back here if need be.
  else replacePage('registry-app')
}
