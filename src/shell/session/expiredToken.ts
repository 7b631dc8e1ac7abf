import { statusOf } from '../failures'
import { pageClient } from '../http'
import { csrfToken } from './requestHeaders'

/** As our API documentation says, and as many web frameworks do. */
const REFUSALS: unknown[] = [401, 419]

const TOKEN = 'meta[name="csrf-token"]'

/** Takes the token that the server would write into this page now. Returns whether it is another one. */
async function renewToken(): Promise<boolean> {
  const { data } = await pageClient.get<string>(location.href, { headers: { Accept: 'text/html' } })
  const renewed = new DOMParser().parseFromString(data, 'text/html').querySelector(TOKEN)
  const token = renewed?.getAttribute('content')
  if (!token || token === csrfToken()) return false
  document.querySelector(TOKEN)?.setAttribute('content', token)
  return true
}

/**
 * Sends a request of a visitor, and once more if the page was open for so long that its CSRF token has expired. The
 * couple would otherwise read that its password or e-mail address is wrong.
 */
export async function withFreshToken<T>(send: () => Promise<T>): Promise<T> {
  try {
    return await send()
  } catch (error) {
    if (!csrfToken() || !REFUSALS.includes(statusOf(error))) throw error
    if (!(await renewToken().catch(() => false))) throw error
    return send()
  }
}
