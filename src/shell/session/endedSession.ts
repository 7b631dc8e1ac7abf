import type { AxiosInstance } from 'axios'
import { statusOf } from '../failures'
import { pageLoad } from '../pageLoad'
import { pageSession } from './session'
import { forgetSession } from './signOut'

const RELOADED = 'reloadedForSession'
const RELOAD_PAUSE = 30_000

let isReloading = false

const hasJustReloaded = () =>
  Date.now() - Number(sessionStorage.getItem(RELOADED)) < RELOAD_PAUSE && pageLoad()?.type === 'reload'

/** On the web site a fresh load lets the server lead to the log-in. */
function leaveEndedSession(): void {
  if (pageSession.isApp) return forgetSession()
  // A server that sends the page again and still refuses its requests must not keep it reloading.
  if (isReloading || hasJustReloaded()) return
  isReloading = true
  // A couple with unsaved changes can choose to stay. The page must not forget the log-in then.
  for (const press of ['pointerdown', 'keydown']) {
    window.addEventListener(press, () => (isReloading = false), { capture: true, once: true })
  }
  sessionStorage.setItem(RELOADED, String(Date.now()))
  location.reload()
}

/** For the clients of signed-in pages: a 401 says that the service knows the session no more. */
export function leaveWhenSessionEnds(client: AxiosInstance): void {
  client.interceptors.response.use(undefined, (error: unknown) => {
    if (statusOf(error) === 401) leaveEndedSession()
    throw error
  })
}
