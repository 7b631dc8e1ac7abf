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

/** On the web site the page is reloaded, and the server redirects to the log-in. */
function leaveEndedSession(): void {
  if (pageSession.isApp) return forgetSession()
  // Prevents a reload loop if the server sends the page but keeps rejecting its requests.
  if (isReloading || hasJustReloaded()) return
  isReloading = true
  // A couple with unsaved changes can cancel this, so the session data is only deleted when the page is left.
  for (const press of ['pointerdown', 'keydown']) {
    window.addEventListener(press, () => (isReloading = false), { capture: true, once: true })
  }
  sessionStorage.setItem(RELOADED, String(Date.now()))
  location.reload()
}

/** For the HTTP clients of pages that need a log-in: a 401 means that the session has ended. */
export function leaveWhenSessionEnds(client: AxiosInstance): void {
  client.interceptors.response.use(undefined, (error: unknown) => {
    if (statusOf(error) === 401) leaveEndedSession()
    throw error
  })
}
