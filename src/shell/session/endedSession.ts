import type { AxiosInstance } from 'axios'
import { RefusedError, statusOf } from '../failures'
import { beforeSending } from '../http'
import { pageLoad } from '../pageLoad'
import { openPage } from '../pages'
import { hasCoupleChanged } from './pageCouple'
import { pageSession } from './session'
import { forgetSession } from './signOut'

const RELOADED = 'reloadedForSession'
const RELOAD_PAUSE = 30_000
/** Also true if another couple has signed in. */
const SIGNED_OUT = 'You have signed out on another tab. Please reload the page.'

let isReloading = false

const hasJustReloaded = () =>
  Date.now() - Number(sessionStorage.getItem(RELOADED)) < RELOAD_PAUSE && pageLoad()?.type === 'reload'

/** On the web site the page is reloaded, and the server redirects to the log-in. */
function leaveEndedSession(): void {
  if (pageSession.isApp) {
    if (!hasCoupleChanged()) return forgetSession()
    // Signed out on a second tab. The storage is kept, because the next couple may be signing in there.
    if (localStorage.getItem('token') === null) return openPage('index')
  }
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

const refuse = () => Promise.reject(new RefusedError({ message: SIGNED_OUT }, 401))

/**
 * For the HTTP clients of pages that need a log-in: a 401 means that the session has ended. In the app, the page also
 * refuses its own requests once they would carry the token of another couple.
 */
export function leaveWhenSessionEnds(client: AxiosInstance): void {
  beforeSending(client, (config) => {
    if (pageSession.isApp && hasCoupleChanged()) config.adapter = refuse
  })
  client.interceptors.response.use(undefined, (error: unknown) => {
    if (statusOf(error) === 401) leaveEndedSession()
    throw error
  })
}
