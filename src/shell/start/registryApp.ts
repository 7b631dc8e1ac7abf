import { forgetEarlierPages, isIOS, statusBar } from '@/platform/device'
import { nextScreen } from '../linkedScreen'
import { openPage, replacePage } from '../pages'
import { pageSession } from '../session/session'

const LOGGED_IN = 'true'
const LAST_LOOK = 500

export const isLoggedIn = () => localStorage.getItem('auth') === LOGGED_IN
export const rememberLogIn = () => localStorage.setItem('auth', LOGGED_IN)
/** While a log-in waits for its code, the start page opens as usual, so that others can log in. */
export const forgetLogIn = () => localStorage.removeItem('auth')

let opened: Promise<never> | undefined

/**
 * Opens the registry app, or the screen of the link that has led to the log-in. It does so once, even if called several
 * times. The promise never settles, because the page is being left.
 */
export function signUpSuccess(): Promise<never> {
  opened ??= new Promise(() => {
    // In the app, Back would lead to the start page, and from there forward again.
    forgetEarlierPages()
    setTimeout(() => {
      if (isIOS()) statusBar.defaultStyle()
      const next = nextScreen()
      const open = pageSession.isApp ? replacePage : openPage
      open(next?.page ?? 'registry-app', next)
    }, LAST_LOOK)
  })
  return opened
}
