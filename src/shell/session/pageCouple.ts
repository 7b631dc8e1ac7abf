import { attempt } from '@/platform/attempt'

/** The e-mail address that the couple has logged in or signed up with. */
const storedLogin = () => attempt(() => localStorage.getItem('login'))?.toLowerCase() ?? ''

/** A storage key for this couple only: while its log-in waits for a code, another couple can log in instead. */
export const keyOfCouple = (name: string) => `${name} ${storedLogin()}`

/** The couple whose data this page shows. */
let pageLogin = storedLogin()

/** Call this when the couple of this page has logged in or signed out, so that it does not count as another one. */
export function adoptStoredSession(): void {
  pageLogin = storedLogin()
}

/**
 * All tabs share the storage, so another couple may have signed in on a second tab. If the same couple has logged in
 * again, this page can continue with the new session.
 */
export const hasCoupleChanged = () => storedLogin() !== pageLogin
