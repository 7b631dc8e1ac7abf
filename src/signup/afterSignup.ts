import { pageLoad } from '@/shell/pageLoad'
import { replacePage } from '@/shell/pages'
import { forgetSignUp, hasSignedUp } from './signupData'

const returnToRegistry = () => replacePage('registry-app', { screen: 'dashboard' })

const isReturn = () => (pageLoad()?.type ?? 'navigate') !== 'navigate'

/**
 * After Back or a reload, a new couple must not see an empty sign-up, so it is redirected to its registry.
 * Returns whether the page is being left.
 */
export function redirectNewCouple(): boolean {
  // The browser can restore this page from its cache after the account was created.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return
    if (hasSignedUp()) returnToRegistry()
    else location.reload()
  })
  // A new visit to the sign-up is for another couple.
  if (!isReturn()) forgetSignUp()
  const isLeaving = hasSignedUp()
  if (isLeaving) returnToRegistry()
  return isLeaving
}
