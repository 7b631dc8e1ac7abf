import { attempt } from '@/platform/attempt'
import { botProtectionToken } from '@/platform/services/botProtection'
import { confirmed } from '@/shell/changes/confirmed'
import { isRecord, WrongAnswerError } from '@/shell/guards/shape'
import { goTo } from '@/shell/pages'
import { withFreshToken } from '@/shell/session/expiredToken'
import { beginSession } from '@/shell/session/signOut'
import { WV } from '@/shell/session/wv'
import { keepToken, logsIn } from '@/shell/start/account'
import { signInAddress } from '../frame/signIn'
import { signupClient } from '../requests'
import type { SignupDataStore } from '../signupData'
import { mainUrl, startData } from '../startData'
import { sendLeadPixel, type NewUser } from './attribution'
import { wasFree } from './useTypedAddress'

interface NewAccount {
  email?: string
  password?: string | null
  [field: string]: unknown
}

function affiliateFields() {
  const { affiliate_id } = startData()
  const memberNumber = attempt(() => sessionStorage.getItem('affiliate_member_number'))
  return {
    ...(affiliate_id ? { affiliate_id } : {}),
    ...(memberNumber && { affiliate_member_number: memberNumber }),
  }
}

async function newAccountRequest(body: NewAccount): Promise<[address: string, body: NewAccount]> {
  const fields = { ...body, ...affiliateFields() }
  if (WV.isApp) return [`${mainUrl()}/signup?fromApp=1`, fields]
  const token = await botProtectionToken(startData().recaptcha_site_key ?? '', 'signup')
  return ['/signup', { ...fields, recaptcha_token: token }]
}

const credentialsOf = ({ email, password }: NewAccount) => ({
  username: email ?? '',
  password: password ?? '',
})

async function send(address: string, body: NewAccount): Promise<NewUser> {
  // If the e-mail address was not available, it belongs to an older account, which does not have these answers.
  const account = { ...logsIn(credentialsOf(body)), isRefusedIfRepeated: wasFree(body.email) }
  const request = async () => {
    const { data: reply } = await withFreshToken(() => signupClient.post<unknown>(address, body))
    // The response may come from a captive portal, which has created no account.
    if (!isRecord(reply)) throw new WrongAnswerError('a new account')
    attempt(() => beginSession(credentialsOf(body).username))
    return isRecord(reply.data) ? reply.data.user : undefined
  }
  const created = await confirmed(request, account)
  return isRecord(created) ? created : {}
}

function keepAccount(answers: typeof SignupDataStore, user: NewUser): void {
  answers.set('user', user)
  answers.reset()
}

/** Without a session the registry would redirect to the start page, so the couple logs in there. */
async function signIn(body: NewAccount): Promise<void> {
  if (await keepToken(credentialsOf(body))) return
  goTo(signInAddress())
  // Stays busy until the page is closed.
  await new Promise(() => undefined)
}

async function makeAccount(
  answers: typeof SignupDataStore,
  body: NewAccount,
  report: (user: NewUser) => void,
): Promise<void> {
  const shellId = startData().shell_user?.id
  if (shellId) {
    keepAccount(answers, await send(`${mainUrl()}/signup/update`, { ...body, user_id: shellId }))
    return
  }
  const user = await send(...(await newAccountRequest(body)))
  keepAccount(answers, user)
  try {
    report(user)
  } catch (error) {
    console.error('The new couple was not reported everywhere:', error)
  }
  sendLeadPixel(user).catch((error: unknown) => console.debug('The partner network was not told:', error))
}

/** Rejects only if no account was created. Errors after that are not reported. */
export async function createAccount(
  answers: typeof SignupDataStore,
  body: NewAccount,
  report: (user: NewUser) => void,
): Promise<void> {
  await makeAccount(answers, body, report)
  await signIn(body)
}
