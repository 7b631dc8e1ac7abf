import { isRecord } from '../guards/shape'
import { pageClient } from '../http'
import { pageSession } from '../session/session'
import { rememberLogIn } from './registryApp'

export interface Credentials {
  username: string
  password: string
}

/** The service answers a couple that still has to pass a second step without a token: that is no failure. */
export async function logIn(credentials: Credentials): Promise<void> {
  const { data: reply } = await pageClient.post<unknown>(
    `${pageSession.wvHost}login/mobile`,
    new URLSearchParams({ ...credentials }),
    { headers: { Accept: 'text/json; charset=utf-8' } },
  )
  const token = isRecord(reply) && isRecord(reply.data) ? reply.data.token : undefined
  if (typeof token !== 'string' || token === '') return
  localStorage.setItem('token', token)
  rememberLogIn()
}

export interface NewAccount {
  signup_name1: string
  signup_email: string
  signup_pw: string
}

/** Gives the service's objection, or nothing when the account stands. */
export async function signUp(account: NewAccount): Promise<string | undefined> {
  const { data: reply } = await pageClient.post<string>(
    `${pageSession.wvHost}SendInfo/signup?j=1`,
    new URLSearchParams({ ...account, btn_signup_continue: '' }),
    { responseType: 'text' },
  )
  if (reply !== 'success') return reply
  rememberLogIn()
  localStorage.setItem('login', account.signup_email)
  return undefined
}
