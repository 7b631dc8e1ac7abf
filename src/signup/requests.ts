import { beforeSending, createHttpClient } from '@/shell/http'
import { csrfHeader } from '@/shell/session/requestHeaders'
import { WV } from '@/shell/session/wv'
import { takeStartReply } from './startReply'

/** The requests of the sign-up. The response to the last one sets the session cookie. */
export const signupClient = createHttpClient()
// Creating an account takes the server longer than other requests.
signupClient.defaults.timeout = 60_000
beforeSending(signupClient, ({ headers }) => headers.set(csrfHeader()))

/** On the web site the page contains the start data; the app has to load it. */
export async function fetchSignupStartData(): Promise<void> {
  const { data: reply } = await signupClient.get<unknown>(`${WV.wvHost}signup`)
  takeStartReply(reply)
}
