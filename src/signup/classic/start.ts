import { productAnalytics } from '@/platform/analytics'
import { showAlert } from '@/platform/dialogs'
import { isRecord } from '@/shell/guards/shape'
import { replyOf } from '@/shell/failures'
import { pageClient } from '@/shell/http'
import { openPage } from '@/shell/pages'
import { bearerHeader } from '@/shell/session/requestHeaders'
import { WV } from '@/shell/session/wv'
import { renderApp } from './renderApp'
import { replyText } from './replyText'

const HAND_OVER = 'appData'

function initSignup(data: Record<string, unknown>): void {
  WV.data = data
  if (typeof data.mixpanel_key === 'string' && data.mixpanel_key) productAnalytics.start(data.mixpanel_key)
  void renderApp()
}

async function errorCallback(reply: unknown): Promise<void> {
  await showAlert(replyText(reply) || 'Unexpected error')
}

/** The sign-up's start data; without it the couple has been told why. */
async function fetchStartData(): Promise<Record<string, unknown> | undefined> {
  try {
    const { data: reply } = await pageClient.get<unknown>(`${WV.wvHost}signup`, { headers: bearerHeader() })
    const startData = isRecord(reply) && isRecord(reply.data) ? reply.data.data : undefined
    if (isRecord(startData)) return startData
    await errorCallback({ message: reply ? 'Malformed response' : 'No response' })
  } catch (error) {
    console.error('The sign-up data did not load:', error)
    await errorCallback(replyOf(error) || { message: 'No response' })
  }
  return undefined
}

export async function startSignup(): Promise<void> {
  const startData = await fetchStartData()
  if (startData) initSignup(startData)
  else openPage('index')
}

/** The registry app leaves its session record here before it sends a couple on to choose how they get paid. */
function handedOverSession(): Record<string, unknown> | undefined {
  try {
    const record: unknown = JSON.parse(localStorage.getItem(HAND_OVER) ?? 'null')
    return isRecord(record) ? record : undefined
  } catch (error) {
    console.error(error)
    return undefined
  }
}

export async function startPaymentSetup(): Promise<void> {
  // The web site's page already holds the session.
  const record = handedOverSession() ?? (WV.isApp ? undefined : WV.data)
  if (record) initSignup(record)
  localStorage.removeItem(HAND_OVER)
  if (record) return
  await showAlert('We’re sorry, there was an error. Please try again or contact us.')
  openPage('index')
}
