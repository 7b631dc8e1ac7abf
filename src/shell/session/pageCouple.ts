import { attempt } from '@/platform/attempt'

const stored = (key: string) => attempt(() => localStorage.getItem(key)) ?? null

/** In the app, the token identifies the couple. `login` is the e-mail address that it has logged in with. */
const storedSession = () => ({ token: stored('token'), login: stored('login')?.toLowerCase() })

/** A storage key for this couple only: while its log-in waits for a code, another couple can log in instead. */
export const keyOfCouple = (name: string) => `${name} ${storedSession().login ?? ''}`

/** The session of the couple whose data this page shows. */
let pageCouple = storedSession()

/** Call this when the couple of this page has logged in. */
export function adoptStoredSession(): void {
  pageCouple = storedSession()
}

/**
 * All tabs share the storage, so another couple may have signed in on a second tab. If the same couple has logged in
 * again, this page can continue with the new token.
 */
export function hasCoupleChanged(): boolean {
  const { token, login } = storedSession()
  return token !== pageCouple.token && login !== pageCouple.login
}
