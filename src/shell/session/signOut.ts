import { isIOS, statusBar } from '@/platform/device'
import { pushNotifications } from '@/platform/push'
import { pageClient } from '../http'
import { goTo, openPage } from '../pages'
import { bearerHeader } from './requestHeaders'
import { pageSession } from './session'

const SERVICE_PATIENCE = 5_000

/** Forgets everything this device knows about the couple and goes back to the start page. */
export function forgetSession(): void {
  localStorage.clear()
  openPage('index')
}

/** Ends the session for good, also when the service cannot be told. */
export async function signUserOut(): Promise<void> {
  if (!pageSession.isApp) return goTo('/logout')
  try {
    await pageClient.get(`${pageSession.wvHost}logout`, {
      headers: bearerHeader(),
      timeout: SERVICE_PATIENCE,
    })
  } catch (error) {
    console.error('The service could not be told:', error)
  }
  pushNotifications.signOut()
  if (isIOS()) statusBar.defaultStyle()
  forgetSession()
}
