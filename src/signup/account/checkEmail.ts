import { statusOf } from '@/shell/http'
import { WV } from '@/shell/session/wv'
import { signupClient } from '../requests'
import { mainUrl } from '../startData'

/** Whether the service takes an address for a new account; "unknown" when it could not say. */
export async function checkEmail(email: string): Promise<'free' | 'taken' | 'unknown'> {
  try {
    await signupClient.post(`${WV.isApp ? mainUrl() : ''}/signup/check-email`, { email })
    return 'free'
  } catch (error) {
    const status = statusOf(error)
    return status === undefined || status >= 500 ? 'unknown' : 'taken'
  }
}
