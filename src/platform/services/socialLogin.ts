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

/** Brings the social network's web SDK to the page, unless the phone or the page already has its like. */
export async function loadSocialLogin(): Promise<void> {
  if (nativeSocialLogin() || webSocialLogin()) return
  if (!settings.socialAppId) throw new Error('This build has no social app id')
  const started = new Promise<void>((resolve) => setPageGlobal('fbAsyncInit', resolve))
  await loadScript(settings.scripts.socialLogin)
  await started
}
