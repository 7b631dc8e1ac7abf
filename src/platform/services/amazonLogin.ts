import { askConfirm } from '../dialogs'
import { loadScript } from '../loadScript'
import { pageGlobal, setPageGlobal } from '../pageGlobals'
import { phoneBridge } from '../phone'
import { settings } from '../settings'

export interface AmazonAccount {
  customerId: string
  email: string
}

interface NativeLogin {
  signOut(done: () => void, failed: () => void): void
  authorize(
    options: { scopeFlag: number },
    done: (result: { user?: { user_id?: string; email?: string } }) => void,
    failed: (error: unknown) => void,
  ): void
}

interface WebLogin {
  setClientId(id: string): void
  authorize(options: object, done: (result: { error?: unknown; code?: string }) => void): void
  retrieveToken(code: string, done: (result: { error?: unknown; access_token?: string }) => void): void
  retrieveProfile(
    token: string,
    done: (result: { profile?: { CustomerId?: string; PrimaryEmail?: string } }) => void,
  ): void
}

const PROFILE_SCOPE = 32

const native = () => pageGlobal<NativeLogin>('AmazonLoginPlugin')
const web = () => pageGlobal<{ Login: WebLogin }>('amazon')?.Login
const isPretended = () => settings.environment === 'local' && !native() && !web()

/** Resolves when the log-in is ready to use. In the phone app, the web log-in cannot return its answer. */
export async function loadAmazonLogin(clientId: string): Promise<void> {
  if (native() || phoneBridge() || isPretended()) return
  if (!web()) {
    const started = new Promise<void>((resolve) => setPageGlobal('onAmazonLoginReady', resolve))
    await loadScript(settings.scripts.amazonLogin)
    await started
  }
  web()?.setClientId(clientId)
}

async function signInNatively(plugin: NativeLogin) {
  await new Promise<void>((resolve) => plugin.signOut(resolve, resolve))
  const { user } = await new Promise<{ user?: { user_id?: string; email?: string } }>((resolve, reject) =>
    plugin.authorize({ scopeFlag: PROFILE_SCOPE }, resolve, reject),
  )
  return { customerId: user?.user_id, email: user?.email }
}

async function signInOnTheWeb(login: WebLogin, onAuthorized: () => void) {
  const options = { scope: 'profile', interactive: 'always', popup: true, response_type: 'code', pkce: true }
  const code = await new Promise<string>((resolve, reject) =>
    login.authorize(options, ({ error, code }) => (code && !error ? resolve(code) : reject(error))),
  )
  onAuthorized()
  const token = await new Promise<string>((resolve, reject) =>
    login.retrieveToken(code, ({ error, access_token }) =>
      access_token && !error ? resolve(access_token) : reject(error),
    ),
  )
  const { profile } = await new Promise<Parameters<Parameters<WebLogin['retrieveProfile']>[1]>[0]>(
    (resolve) => login.retrieveProfile(token, resolve),
  )
  return { customerId: profile?.CustomerId, email: profile?.PrimaryEmail }
}

async function pretend() {
  const button = await askConfirm('Pretend to sign in with Amazon?', { title: 'Amazon' })
  return button === 1 ? { customerId: settings.amazonTestCustomer, email: settings.amazonTestEmail } : {}
}

function askAmazon(onAuthorized: () => void): Promise<Partial<AmazonAccount>> {
  const [plugin, login] = [native(), web()]
  if (plugin) return signInNatively(plugin)
  if (login) return signInOnTheWeb(login, onAuthorized)
  return isPretended() ? pretend() : Promise.resolve({})
}

/** The couple's Amazon account; undefined if they cancelled or did not allow access. */
export async function signInWithAmazon(onAuthorized = () => {}): Promise<AmazonAccount | undefined> {
  try {
    const { customerId, email = '' } = await askAmazon(onAuthorized)
    return customerId ? { customerId, email } : undefined
  } catch (error) {
    console.debug('Amazon did not tell who signed in:', error)
    return undefined
  }
}
