import { createHttpClient } from '@/shell/http'
import { WV } from '@/shell/session/wv'
import { readStartReply } from './startReply'

/** The sign-up's requests: the reply to the last one signs the new couple in by cookie. */
export const signupClient = createHttpClient()
// Making an account takes the service longer than anything else.
signupClient.defaults.timeout = 60_000

/** The web site's page brings the start data along; the app has to fetch it. */
export async function fetchSignupStartData(): Promise<void> {
  const { data: reply } = await signupClient.get<unknown>(`${WV.wvHost}signup`)
  const { data, siteSettings } = readStartReply(reply)
  WV.data = data
  WV.site_settings = siteSettings
}
