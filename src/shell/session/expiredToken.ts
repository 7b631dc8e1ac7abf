import { statusOf } from '../failures'
import { pageClient } from '../http'
import { csrfElement } from './requestHeaders'

/** Not 401, which is also the response to a wrong password: sending that twice could lock the account. */
export const TOKEN_EXPIRED = 419

/** Replaces the CSRF token of this page by the one that the server would write into it now. */
async function renewToken(): Promise<boolean> {
  const { data } = await pageClient.get<string>(location.href, { headers: { Accept: 'text/html' } })
  const renewed = csrfElement(new DOMParser().parseFromString(data, 'text/html'))
  if (renewed) csrfElement()?.replaceWith(renewed)
  return renewed !== null
}

/** Shared, because each load can begin another session, whose cookie replaces the former one. */
let renewal: Promise<boolean> | undefined

/** Sends a visitor's request, and once more if its CSRF token has expired while the page was open. */
export async function withFreshToken<T>(send: () => Promise<T>): Promise<T> {
  const sent = csrfElement()
  try {
    return await send()
  } catch (error) {
    if (!sent || statusOf(error) !== TOKEN_EXPIRED) throw error
    // Another request has renewed it meanwhile. The new one can have expired, too: some servers begin a session with a 419.
    if (csrfElement() !== sent) return withFreshToken(send)
    renewal ??= renewToken()
      .catch(() => false)
      .finally(() => (renewal = undefined))
    if (!(await renewal)) throw error
    return send()
  }
}
