import { attempt } from '@/platform/attempt'
import { whenOnline } from '@/platform/network'
import { arrivesSoon } from '../changes/arrivesSoon'
import { confirmed, type Trace } from '../changes/confirmed'
import { openAttempts } from '../changes/openAttempts'
import { CalledOffError, isSurelyRefused } from '../failures'
import { isRecord, WrongAnswerError } from '../guards/shape'
import { withTimeout } from '../guards/withTimeout'
import { isNoWebPage, pageClient } from '../http'
import { isFinal, loadAgain } from '../loads/loadAgain'
import { withFreshToken } from '../session/expiredToken'
import { csrfHeader } from '../session/requestHeaders'
import { pageSession } from '../session/session'
import { beginSession } from '../session/signOut'
import { rememberLogIn } from './registryApp'

export interface Credentials {
  username: string
  password: string
}

/** Without a token in the response, the session is kept by its cookie. */
export async function logIn(credentials: Credentials): Promise<void> {
  const { data: reply } = await withFreshToken(() =>
    pageClient.post<unknown>(`${pageSession.wvHost}login/mobile`, new URLSearchParams({ ...credentials }), {
      headers: { Accept: 'text/json; charset=utf-8', ...csrfHeader() },
    }),
  )
  if (!isNoWebPage(reply)) throw new WrongAnswerError('a log-in')
  beginSession(credentials.username)
  const token = isRecord(reply) && isRecord(reply.data) ? reply.data.token : undefined
  if (typeof token !== 'string' || token === '') return
  localStorage.setItem('token', token)
  rememberLogIn()
}

const NEW_ACCOUNT = 'newAccount'
const OFFLINE_TIMEOUT = 60_000
const MOST_RETRIES = 2

/** The e-mail address of a new account, if the automatic log-in after the sign-up has failed. */
export const takeNewAddress = () =>
  attempt(() => {
    const address = sessionStorage.getItem(NEW_ACCOUNT)
    sessionStorage.removeItem(NEW_ACCOUNT)
    return address
  }) ?? ''

async function retryLogIn(credentials: Credentials): Promise<void> {
  await withTimeout(whenOnline(), OFFLINE_TIMEOUT)
  let retries = 0
  await loadAgain(
    () =>
      logIn(credentials).catch((error: unknown) => {
        throw ++retries < MOST_RETRIES ? error : new CalledOffError()
      }),
    () => true,
  )
}

/**
 * Logs a new couple in. The sign-up sets only a cookie, which phone shells do not keep, so the app needs a token.
 * Returns whether the couple has a session; if not, the log-in form is filled with its e-mail address.
 */
export async function keepToken(credentials: Credentials): Promise<boolean> {
  if (!pageSession.isApp || localStorage.getItem('token')) return true
  try {
    await logIn(credentials).catch((error: unknown) => {
      if (isFinal(error)) throw error
      return retryLogIn(credentials)
    })
    return true
  } catch (error) {
    console.error('The new couple has to log in by itself:', error)
    attempt(() => sessionStorage.setItem(NEW_ACCOUNT, credentials.username))
    return false
  }
}

const signUps = openAttempts(() => true)

/**
 * For a sign-up whose response got lost: the account was created if the log-in succeeds. The couple is then logged
 * in.
 */
export function logsIn(credentials: Credentials): Trace {
  const address = credentials.username.toLowerCase()
  let isLoggedIn = false

  async function reload(): Promise<void> {
    signUps.keep(address, true)
    try {
      await logIn(credentials)
      isLoggedIn = true
    } catch (error) {
      if (!isSurelyRefused(error)) throw error
    }
    signUps.close(address)
  }

  return {
    reload,
    isMade: () => isLoggedIn,
    async wasMade() {
      if (!signUps.has(address)) return false
      await reload()
      return isLoggedIn
    },
  }
}

/**
 * When a connection breaks, the browser can repeat the sign-up by itself. The server then rejects the second request,
 * because the first one has created the account.
 */
async function isRefusedForItself(account: Trace): Promise<boolean> {
  return (await arrivesSoon(account.reload())) && account.isMade() === true
}

export interface NewAccount {
  signup_name1: string
  signup_email: string
  signup_pw: string
}

/** Returns the server's error message, or `undefined` if the account was created. */
export async function signUp(fields: NewAccount): Promise<string | undefined> {
  const account = logsIn({ username: fields.signup_email, password: fields.signup_pw })
  const reply = await confirmed(async () => {
    const { data } = await pageClient.post<string>(
      `${pageSession.wvHost}SendInfo/signup?j=1`,
      new URLSearchParams({ ...fields, btn_signup_continue: '' }),
      { responseType: 'text', headers: csrfHeader() },
    )
    if (!isNoWebPage(data)) throw new WrongAnswerError('a new account')
    return data
  }, account)
  if (reply === undefined) return undefined
  if (reply !== 'success') return (await isRefusedForItself(account)) ? undefined : reply
  beginSession(fields.signup_email)
  rememberLogIn()
  return undefined
}
