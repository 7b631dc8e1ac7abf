import { pageLoad } from '@/shell/pageLoad'
import { replacePage } from '@/shell/pages'
import { forgetSignUp, hasSignedUp } from './signupData'

const returnToRegistry = () => replacePage('registry-app', { screen: 'dashboard' })

const isReturn = () => (pageLoad()?.type ?? 'navigate') !== 'navigate'

/**
 * Back or a reload must not lead a new couple into an empty sign-up: the registry knows where it belongs.
 * Says whether the page is leaving.
 */
export function leadNewCoupleOn(): boolean {
  // The browser can bring this page back as it was left: with the account already created.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return
    if (hasSignedUp()) returnToRegistry()
    else location.reload()
  })
  // Opened anew, the sign-up is for the next couple.
  if (!isReturn()) forgetSignUp()
  const isLeaving = hasSignedUp()
  if (isLeaving) returnToRegistry()
  return isLeaving
}
