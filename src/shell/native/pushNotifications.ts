import { platformName } from '@/platform/device'
import { setPageGlobal } from '@/platform/pageGlobals'
import { pushNotifications } from '@/platform/push'
import { settings } from '@/platform/settings'
import { isRecord } from '../guards/shape'
import { pageClient } from '../http'
import { bearerHeader } from '../session/requestHeaders'
import { pageSession } from '../session/session'
import { handleDeepLink } from './deepLinks'
import { whenUserIsKnown } from './signedInUser'

const isProduction = () => pageSession.environment === 'production'

function openNotification(additionalData: unknown): void {
  const address = isRecord(additionalData) ? additionalData.app_url : undefined
  if (typeof address === 'string' && address) handleDeepLink(address)
}

let started: Promise<void> | undefined

async function start(): Promise<void> {
  const userId = await whenUserIsKnown()
  const appId = settings.pushAppIds[isProduction() ? 'production' : 'testing']
  pushNotifications.start(appId, userId, openNotification)
}

/** Can be called at any time and more than once: it waits for the phone and for the user's data. */
export function initPushNotifications(): Promise<void> {
  started ??= start()
  return started
}

/** Registers the device with our server. */
async function reportGcmToken(token: string): Promise<void> {
  pageSession.gcmToken = token
  const report = new URLSearchParams({ token, platform: platformName(), live: isProduction() ? '1' : '0' })
  try {
    await pageClient.post(`${pageSession.wvHost}users/report-push-notification-token`, report, {
      headers: bearerHeader(),
    })
  } catch (error) {
    console.debug('The push token was not reported:', error)
  }
}

/** A phone shell that registers for push notifications itself passes the token through `WV`. */
export function acceptPushToken(): void {
  setPageGlobal('WV', { reportGcmToken })
}
