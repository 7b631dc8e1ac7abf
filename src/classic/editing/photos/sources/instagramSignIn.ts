import { pageGlobal, setPageGlobal } from '@/platform/pageGlobals'
import { instagramSignInAddress } from '@/platform/services/instagram'
import { settings } from '@/platform/settings'
import { openSignInWindow } from '@/platform/signInWindow'

interface SignInResult {
  access_token?: string
  error_message?: string
}

const [WIDTH, HEIGHT] = [320, 335]

let closeWindow: (() => void) | undefined
let endSignIn: { resolve: () => void; reject: (error: Error) => void } | undefined

/** The couple's sign-in to Instagram. The token is kept in memory only. */
export const instagram = {
  access_token: '',

  /**
   * Call this in an event handler, or the browser blocks the popup. Rejects if the popup is closed without a sign-in.
   */
  doAuth(): Promise<void> {
    const signedIn = new Promise<void>((resolve, reject) => (endSignIn = { resolve, reject }))
    // The page in the popup passes its result to `App.instagram`.
    setPageGlobal('App', { ...pageGlobal<object>('App'), instagram })
    closeWindow = openSignInWindow(
      instagramSignInAddress(settings.instagramClientId, `${location.origin}/InstagramAuth`),
      { width: WIDTH, height: HEIGHT, onClosed: () => instagram.authError('window closed') },
    )
    return signedIn
  },

  authCallback({ access_token, error_message }: SignInResult): void {
    if (!access_token) {
      return instagram.authError(error_message ?? 'Instagram failed to provide access token')
    }
    instagram.access_token = access_token
    endSignIn?.resolve()
    closeWindow?.()
  },

  authError(message: string): void {
    endSignIn?.reject(new Error(message))
    closeWindow?.()
  },
}
