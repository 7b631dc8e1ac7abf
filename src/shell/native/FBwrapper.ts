import axios from 'axios'
import { attempt } from '@/platform/attempt'
import { platformName } from '@/platform/device'
import { settings } from '@/platform/settings'
import {
  loadSocialLogin,
  nativeSocialLogin,
  webSocialLogin,
  type SocialAuth,
  type SocialLoginReply,
} from '@/platform/services/socialLogin'
import { isRecord } from '../guards/shape'

export type GraphReply = Record<string, unknown>
type GraphParams = Record<string, string | number | boolean>
type GraphCallback = (reply: GraphReply) => void
type ApiArguments =
  | [path: string, callback: GraphCallback]
  | [path: string, params: GraphParams, callback: GraphCallback]
  | [path: string, method: string, params: GraphParams, callback: GraphCallback]

type LoginSuccess = (reply: SocialLoginReply | GraphReply) => void
type LoginFailure = (error?: unknown) => void

interface InitOptions {
  appId: string
  version: string
  status?: boolean
}

const STORED = 'fbAuthResponse'
const GRAPH_VERSION = 'v2.9'
const PUBLISH = 'publish_actions'

/** Requests to the social network contain no data of our session: no cookies and no headers. */
const graphClient = axios.create({ validateStatus: () => true })

function storedAuth(): SocialAuth | null {
  const stored = localStorage.getItem(STORED)
  return stored ? (attempt(() => JSON.parse(stored) as SocialAuth | null) ?? null) : null
}

function keepAuth({ authResponse }: SocialLoginReply): void {
  localStorage.setItem(STORED, JSON.stringify(authResponse ?? null))
}

function graphAddress(path: string, params: GraphParams): string {
  const rooted = path.startsWith('/') ? path : `/${path}`
  const versioned = /^\/v\d/.test(rooted) ? rooted : `/${GRAPH_VERSION}${rooted}`
  const texts = Object.entries(params).map(([name, value]) => [name, String(value)])
  return `${settings.socialGraph}${versioned}${versioned.includes('?') ? '&' : '?'}${new URLSearchParams(texts)}`
}

async function askGraph(method: string, address: string): Promise<GraphReply> {
  try {
    const { data } = await graphClient.request<unknown>({ method, url: address })
    return isRecord(data) ? data : { error: { message: String(data || 'No response') } }
  } catch (error) {
    // The original error contains the URL with the token, so it is not logged.
    console.debug('The social network did not answer:', error instanceof Error ? error.message : '')
    return { error: { message: 'No response' } }
  }
}

function api(...values: ApiArguments): void {
  const web = webSocialLogin()
  if (web && !nativeSocialLogin()) return void attempt(() => web.api(...values))
  const [path] = values
  const callback = values.at(-1) as GraphCallback
  const method = values.length === 4 ? values[1] : 'GET'
  const params = values.length === 4 ? values[2] : values.length === 3 ? values[1] : {}
  const accessToken = storedAuth()?.accessToken
  if (!accessToken) return callback({ error: 'No Access Token Present' })
  void askGraph(method, graphAddress(path, { ...params, access_token: accessToken })).then(callback)
}

function mayPublish({ data }: GraphReply): boolean {
  return (
    Array.isArray(data) &&
    data.some((entry) => isRecord(entry) && entry.permission === PUBLISH && entry.status === 'granted')
  )
}

function login(scopes: string, success: LoginSuccess, failure: LoginFailure, options: object = {}): void {
  const native = nativeSocialLogin()
  const web = webSocialLogin()
  if (native) {
    const isAskedAgain = 'auth_type' in options && options.auth_type === 'rerequest'
    // Permission to publish can only be requested after the first log-in.
    const isFirstStep = scopes.includes(PUBLISH) && (!localStorage.getItem(STORED) || isAskedAgain)
    const permissions = isFirstStep ? ['public_profile'] : scopes.split(',')
    const done = (reply: SocialLoginReply) => {
      keepAuth(reply)
      if (!isFirstStep) return success(reply)
      api('me/permissions', (granted) =>
        mayPublish(granted) ? success(granted) : login(scopes, success, failure),
      )
    }
    attempt(() => native.login(permissions, done, failure))
  } else if (web) {
    const done = (reply: SocialLoginReply) => {
      if (!reply.authResponse) return reply.error ? failure(reply.error) : failure()
      keepAuth(reply)
      success(reply)
    }
    attempt(() => web.login(done, { scope: scopes, ...options }))
  } else {
    failure()
  }
}

/** The API of the social network, through the phone's plugin or, in browsers, the web SDK. */
export const FBwrapper = {
  init(options: InitOptions): void {
    const native = nativeSocialLogin()
    if (!native) attempt(() => webSocialLogin()?.init(options))
    else if (platformName() === 'browser') attempt(() => native.browserInit(options.appId, options.version))
  },
  login,
  api,
  getAuthResponse(): SocialAuth | null {
    const web = webSocialLogin()
    return web && !nativeSocialLogin() ? (attempt(() => web.getAuthResponse()) ?? null) : storedAuth()
  },
  logout(): void {
    const native = nativeSocialLogin()
    if (native) attempt(() => native.logout(() => undefined, console.debug))
    else attempt(() => webSocialLogin()?.logout())
  },
}

/** Resolves when the API is ready. Rejects if it cannot be loaded. */
export async function startSocialLogin(): Promise<void> {
  await loadSocialLogin()
  FBwrapper.init({ appId: settings.socialAppId, version: GRAPH_VERSION, status: true })
}
