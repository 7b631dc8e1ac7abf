import { isIOS, statusBar } from '@/platform/device'
import { pushNotifications } from '@/platform/push'
import { forgetBars } from '../bars/seenBars'
import { withTimeout } from '../guards/withTimeout'
import { openPage, replacePage } from '../pages'
import { pageSession } from './session'

/** Holds the token of a sign-out that the service has not heard of yet; empty for a session by cookie alone. */
const UNHEARD = 'unheardSignOut'
const SIGN_OUT_TIMEOUT = 1500
/** Holds the answers of a sign-up until the account is created. */
const SIGN_UP = 'SignupData'

/** Forgets everything this device knows about the couple and goes back to the start page. */
export function forgetSession(unheardToken = localStorage.getItem(UNHEARD)): void {
  // A link can open a page for couples in the middle of a sign-up. There is no session to forget then.
  const answers = localStorage.getItem('token') === null ? localStorage.getItem(SIGN_UP) : null
  localStorage.clear()
  if (unheardToken !== null) localStorage.setItem(UNHEARD, unheardToken)
  if (answers !== null) localStorage.setItem(SIGN_UP, answers)
  openPage('index')
}

/** Only the server can delete the session cookie, so a failed sign-out is repeated later. */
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
    console.debug('The sign-out has not reached the server yet:', error)
  }
}

/** Waits for the sign-out first, because the web site's front page may not be the start page, which repeats it. */
async function leaveWebSite(leave: typeof openPage): Promise<void> {
  await withTimeout(deliverSignOut(), SIGN_OUT_TIMEOUT)
  leave('index')
}

/** Ends the session, even if the server cannot be reached. */
export function signUserOut(): void {
  const token = localStorage.getItem('token') ?? localStorage.getItem(UNHEARD) ?? ''
  if (!pageSession.isApp) {
    for (const key of ['token', 'auth']) localStorage.removeItem(key)
    forgetBars()
    localStorage.setItem(UNHEARD, token)
    return void leaveWebSite(openPage)
  }
  pushNotifications.signOut()
  if (isIOS()) statusBar.defaultStyle()
  forgetSession(token)
  void deliverSignOut()
}

/** Somebody has signed in or up: the cookie is theirs now, and an earlier token would win over it. */
export function beginSession(): void {
  for (const key of [UNHEARD, 'token']) localStorage.removeItem(key)
  forgetBars()
}

/** Starts a page for signed-in couples, but not on a cookie that has outlived its sign-out. */
export function unlessSignedOut(start: () => unknown): void {
  if (localStorage.getItem(UNHEARD) === null) start()
  else if (pageSession.isApp) replacePage('index')
  else void leaveWebSite(replacePage)
}
