import { isIOS, statusBar } from '@/platform/device'
import { pushNotifications } from '@/platform/push'
import { goTo, openPage, replacePage } from '../pages'
import { pageSession } from './session'

/** Holds the token of a sign-out that the service has not heard of yet; empty for a session by cookie alone. */
const UNHEARD = 'unheardSignOut'
const RELOADED = 'reloadedForSession'
const RELOAD_PAUSE = 30_000

/** Forgets everything this device knows about the couple and goes back to the start page. */
export function forgetSession(unheardToken = localStorage.getItem(UNHEARD)): void {
  localStorage.clear()
  if (unheardToken !== null) localStorage.setItem(UNHEARD, unheardToken)
  openPage('index')
}

/** Only the service can end the session's cookie, so it is told until it has answered. */
export async function deliverSignOut(): Promise<void> {
  const token = localStorage.getItem(UNHEARD)
  if (token === null) return
  try {
    const { ok, status } = await fetch(`${pageSession.wvHost}logout`, {
      // The request outlives the page.
      keepalive: true,
      credentials: 'include',
      headers: { Accept: 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
    })
    if (ok || status === 401) localStorage.removeItem(UNHEARD)
  } catch (error) {
    console.debug('The service has not heard of the sign-out yet:', error)
  }
}

/** Ends the session for good, also when the service cannot be reached. */
export function signUserOut(): void {
  if (!pageSession.isApp) {
    for (const key of ['token', 'auth']) localStorage.removeItem(key)
    return goTo('/logout')
  }
  pushNotifications.signOut()
  if (isIOS()) statusBar.defaultStyle()
  forgetSession(localStorage.getItem('token') ?? localStorage.getItem(UNHEARD) ?? '')
  void deliverSignOut()
}

/** Somebody has signed in or up: the cookie is theirs now, and an earlier token would win over it. */
export function beginSession(): void {
  for (const key of [UNHEARD, 'token']) localStorage.removeItem(key)
}

/** Starts a page for signed-in couples, but not on a cookie that has outlived its sign-out. */
export function unlessSignedOut(start: () => unknown): void {
  if (pageSession.isApp && localStorage.getItem(UNHEARD) !== null) replacePage('index')
  else start()
}

/** The service knows the session no more. On the web site a fresh load lets the server lead to the log-in. */
export function leaveEndedSession(): void {
  if (pageSession.isApp) return forgetSession()
  // A server that sends the page again and still refuses its requests must not keep it reloading.
  if (Date.now() - Number(sessionStorage.getItem(RELOADED)) < RELOAD_PAUSE) return
  sessionStorage.setItem(RELOADED, String(Date.now()))
  location.reload()
}
