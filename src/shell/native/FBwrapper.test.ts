import { inspect } from 'node:util'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { FBwrapper, type GraphReply } from './FBwrapper'

const requests: { method: string; url: URL; headers: Headers; withCredentials: boolean }[] = []
let answer: { status: number; data: unknown } | undefined

vi.mock('axios', async (original) => {
  const { default: axios } = await original<typeof import('axios')>()
  const create: typeof axios.create = (defaults) =>
    axios.create({
      ...defaults,
      adapter: async (config) => {
        requests.push({
          method: config.method ?? '',
          url: new URL(config.url ?? ''),
          headers: new Headers(config.headers.toJSON() as Record<string, string>),
          withCredentials: config.withCredentials ?? false,
        })
        if (!answer) throw new axios.AxiosError('Network Error', 'ERR_NETWORK', config)
        return { ...answer, statusText: '', headers: {}, config }
      },
    })
  return { default: { ...axios, create } }
})

const ask = (path: string) => new Promise<GraphReply>((resolve) => FBwrapper.api(path, resolve))
const allowPublishing = (status: string) => ({ data: [{ permission: 'publish_actions', status }] })

beforeEach(() => {
  requests.length = 0
  answer = { status: 200, data: { id: '7' } }
  localStorage.clear()
  localStorage.setItem('token', 'ours')
})

describe('graph requests', () => {
  it('asks nothing without a login', async () => {
    expect(await ask('me')).toEqual({ error: 'No Access Token Present' })
    expect(requests).toEqual([])
  })

  it.each([
    ['me', '/v2.9/me'],
    ['/v3.1/me', '/v3.1/me'],
    ['/77/photos?fields=source,id', '/v2.9/77/photos'],
  ])('sends %s with the social token only', async (path, pathname) => {
    localStorage.setItem('fbAuthResponse', '{"accessToken":"a&b"}')
    expect(await ask(path)).toEqual({ id: '7' })
    const [request] = requests
    expect(request).toMatchObject({ method: 'get', withCredentials: false, url: { pathname } })
    expect(request?.url.searchParams.get('access_token')).toBe('a&b')
    expect(request?.headers.has('authorization') || request?.headers.has('x-requested-with')).toBe(false)
  })

  it.each([
    [{ error: { message: 'Expired' } }, { error: { message: 'Expired' } }],
    ['', { error: { message: 'No response' } }],
    ['<h1>Down</h1>', { error: { message: '<h1>Down</h1>' } }],
  ])('rethrows the error %j', async (data, expected) => {
    localStorage.setItem('fbAuthResponse', '{"accessToken":"a"}')
    answer = { status: 500, data }
    expect(await ask('me')).toEqual(expected)
  })

  it('logs a lost request without the token in its URL', async () => {
    localStorage.setItem('fbAuthResponse', '{"accessToken":"secret"}')
    const log = vi.spyOn(console, 'debug').mockReturnValue()
    answer = undefined
    expect(await ask('me')).toEqual({ error: { message: 'No response' } })
    expect(inspect(log.mock.calls, { depth: 4 })).toMatch(/^(?!.*secret).*Network Error/s)
  })
})

describe('login', () => {
  const plugin = { login: vi.fn() }
  const success = vi.fn()
  const failure = vi.fn()

  beforeEach(() => {
    vi.resetAllMocks()
    vi.stubGlobal('facebookConnectPlugin', plugin)
    plugin.login.mockImplementation((_scopes, done) => done({ authResponse: { accessToken: 'new' } }))
  })

  it('asks for publishing only after the public profile', async () => {
    answer = { status: 200, data: allowPublishing('declined') }
    FBwrapper.login('publish_actions,email', success, failure)
    await vi.waitFor(() => expect(success).toHaveBeenCalledOnce())
    expect(plugin.login.mock.calls.map(([scopes]) => scopes)).toEqual([
      ['public_profile'],
      ['publish_actions', 'email'],
    ])
    expect(FBwrapper.getAuthResponse()).toEqual({ accessToken: 'new' })
  })

  it('asks for only one log-in if publishing is allowed already', async () => {
    const granted = allowPublishing('granted')
    answer = { status: 200, data: granted }
    FBwrapper.login('publish_actions', success, failure, { auth_type: 'rerequest' })
    await vi.waitFor(() => expect(success).toHaveBeenCalledWith(granted))
    expect(plugin.login).toHaveBeenCalledOnce()
  })

  it('keeps nothing of a failed login', () => {
    plugin.login.mockImplementation((_scopes, _done, failed) => failed('cancelled'))
    FBwrapper.login('email', success, failure)
    expect(failure).toHaveBeenCalledWith('cancelled')
    expect(FBwrapper.getAuthResponse()).toBeNull()
  })

  it('uses the web SDK in a browser and fails where there is neither', () => {
    vi.stubGlobal('facebookConnectPlugin', undefined)
    const web = { login: vi.fn() }
    web.login.mockImplementation((done) => done({ error: 'closed' }))
    vi.stubGlobal('FB', web)
    FBwrapper.login('user_photos', success, failure, { auth_type: 'rerequest' })
    expect(web.login.mock.calls[0]?.[1]).toEqual({ scope: 'user_photos', auth_type: 'rerequest' })
    expect(failure).toHaveBeenLastCalledWith('closed')
    vi.stubGlobal('FB', undefined)
    FBwrapper.login('user_photos', success, failure)
    expect(failure).toHaveBeenLastCalledWith()
  })
})
