import { statusOf } from '../failures'
import { pageClient } from '../http'
import { csrfElement } from './requestHeaders'

/** Not 401, which is also the response to a wrong password: sending that twice could lock the account. */
const TOKEN_EXPIRED = 419

/** Loads the CSRF token that the server would write into this page now. */
async function loadToken(): Promise<Element | null> {
  const { data } = await pageClient.get<string>(location.href, { headers: { Accept: 'text/html' } })
  return csrfElement(new DOMParser().parseFromString(data, 'text/html'))
}

/** Sends a visitor's request, and once more if its CSRF token has expired while the page was open. */
export async function withFreshToken<T>(send: () => Promise<T>): Promise<T> {
  try {
    return await send()
  } catch (error) {
    const expired = csrfElement()
    if (!expired || statusOf(error) !== TOKEN_EXPIRED) throw error
    const renewed = await loadToken().catch(() => null)
    if (!renewed) throw error
    expired.replaceWith(renewed)
    return send()
  }
}
