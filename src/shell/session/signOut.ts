import { isIOS, statusBar } from '@/platform/device'
import { pushNotifications } from '@/platform/push'
import { forgetBars } from '../bars/seenBars'
import { withTimeout } from '../guards/withTimeout'
import { openPage, replacePage } from '../pages'
import { adoptStoredSession } from './pageCouple'
import { pageSession } from './session'
import { noteLeaving } from './sessionEnd'

/**
 * Storage key for the token of a sign-out that has not reached the server yet; the value is empty if the session has
 * only a cookie.
 */
const UNHEARD = 'unheardSignOut'
const SIGN_OUT_TIMEOUT = 1500
/** Storage key for the answers of an unfinished sign-up. */
const SIGN_UP = 'SignupData'
/**
 * Begins the storage key of a payout whose outcome is unknown. It outlives the session, because the couple could pay
 * twice.
 */
export const OPEN_PAYOUT = 'openPayout.'

/** These begin the storage keys of what the couple can go on with after the next log-in. */
export const UNSENT = 'unsent.'
export const AWAITED_RETURN = 'awaitedReturn.'

/**
 * Deletes all data of the couple on this device and opens the start page. With a `query`, the session has ended by itself,
 * and the couple comes back after the log-in.
 */
export function forgetSession(
  unheardToken = localStorage.getItem(UNHEARD),
  query?: Record<string, string>,
): void {
  noteLeaving()
  // During a sign-up, a link can open a page that needs a session. The answers of the sign-up are then kept.
  const isSigningUp = localStorage.getItem('token') === null
  const kept = [OPEN_PAYOUT, ...(isSigningUp ? [SIGN_UP] : []), ...(query ? [UNSENT, AWAITED_RETURN] : [])]
  for (const key of Object.keys(localStorage)) {
    if (!kept.some((beginning) => key.startsWith(beginning))) localStorage.removeItem(key)
  }
  if (unheardToken !== null) localStorage.setItem(UNHEARD, unheardToken)
  openPage('index', { query })
}

/** Only the server can delete the session cookie, so a failed sign-out is repeated later. */
export async function deliverSignOut(): Promise<void> {
  const token = localStorage.getItem(UNHEARD)
  if (token === null) return
  try {
    const { ok, status } = await fetch(`${pageSession.wvHost}logout`, {
      // The request continues when the page is closed.
      keepalive: true,
      credentials: 'include',
      headers: {
        Accept: 'application/json',
        'X-Requested-With': 'XMLHttpRequest',
        ...(token && { Authorization: `Bearer ${token}` }),
      },
    })
    if (ok || status === 401) localStorage.removeItem(UNHEARD)
  } catch (error) {
    console.debug('The sign-out has not reached the server yet:', error)
  }
}

/**
 * Waits for the response, because only our start page would repeat a failed sign-out, and the web site may have
 * another one.
 */
async function leaveWebSite(leave: typeof openPage): Promise<void> {
  await withTimeout(deliverSignOut(), SIGN_OUT_TIMEOUT)
  leave('index')
}

/** Ends the session, even if the server cannot be reached. `query` is that of the start page. */
export function signUserOut(query?: Record<string, string>): void {
  const token = localStorage.getItem('token') ?? localStorage.getItem(UNHEARD) ?? ''
  if (!pageSession.isApp) {
    noteLeaving()
    for (const key of ['token', 'auth', 'login']) localStorage.removeItem(key)
    adoptStoredSession()
    forgetBars()
    localStorage.setItem(UNHEARD, token)
    return void leaveWebSite(openPage)
  }
  pushNotifications.signOut()
  if (isIOS()) statusBar.defaultStyle()
  forgetSession(token, query)
  void deliverSignOut()
}

/** After a couple has closed its account. In the app, nothing at all may remain on the phone. */
export function leaveClosedAccount(): void {
  if (pageSession.isApp) forgetSession()
  else signUserOut()
}

/**
 * Call this after a log-in or a sign-up, with the couple's e-mail address. Deletes an old token, which would take
 * precedence over the new cookie.
 */
export function beginSession(login: string): void {
  for (const key of [UNHEARD, 'token']) localStorage.removeItem(key)
  localStorage.setItem('login', login)
  adoptStoredSession()
  forgetBars()
}

/** Starts a page for signed-in couples, unless the session cookie belongs to a couple that has signed out. */
export function unlessSignedOut(start: () => unknown): void {
  if (localStorage.getItem(UNHEARD) === null) start()
  else if (pageSession.isApp) replacePage('index')
  else void leaveWebSite(replacePage)
}
