import { isRecord } from '../guards/shape'
import { pageClient } from '../http'
import { pageSession } from '../session/session'
import { beginSession } from '../session/signOut'
import { rememberLogIn } from './registryApp'

export interface Credentials {
  username: string
  password: string
}

/** A reply without a token is no failure: the session then rests on its cookie. */
export async function logIn(credentials: Credentials): Promise<void> {
  const { data: reply } = await pageClient.post<unknown>(
    `${pageSession.wvHost}login/mobile`,
    new URLSearchParams({ ...credentials }),
    { headers: { Accept: 'text/json; charset=utf-8' } },
  )
  beginSession()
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
  beginSession()
  rememberLogIn()
  localStorage.setItem('login', account.signup_email)
  return undefined
}
