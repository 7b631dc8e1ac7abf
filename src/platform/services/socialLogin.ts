import { pageGlobal, setPageGlobal } from '../pageGlobals'
import { loadScript } from '../loadScript'
import { settings } from '../settings'

export interface SocialAuth {
  accessToken?: string
}

export interface SocialLoginReply {
  authResponse?: SocialAuth | null
  error?: unknown
}

type Failed = (error?: unknown) => void

interface NativeSocialLogin {
  login(permissions: string[], done: (reply: SocialLoginReply) => void, failed: Failed): void
  logout(done: () => void, failed: Failed): void
  browserInit(appId: string, version: string): void
}

interface WebSocialLogin {
  init(options: object): void
  login(done: (reply: SocialLoginReply) => void, options: object): void
  logout(done?: () => void): void
  getAuthResponse(): SocialAuth | null
  api(...values: unknown[]): void
}

export const nativeSocialLogin = () => pageGlobal<NativeSocialLogin>('facebookConnectPlugin')
export const webSocialLogin = () => pageGlobal<WebSocialLogin>('FB')

/** Loads the social network's web SDK, unless the phone plugin or the SDK is there already. */
export async function loadSocialLogin(): Promise<void> {
  if (nativeSocialLogin() || webSocialLogin()) return
  if (!settings.socialAppId) throw new Error('This build has no social app id')
  const started = new Promise<void>((resolve) => setPageGlobal('fbAsyncInit', resolve))
  await loadScript(settings.scripts.socialLogin)
  await started
}
