import { beforeSending, createHttpClient } from '@/shell/http'
import { leaveWhenSessionEnds } from '@/shell/session/endedSession'
import { csrfToken } from '@/shell/session/requestHeaders'
import { sessionHeader } from '@/shell/session/sessionHeader'
import { WV } from '@/shell/session/wv'
import { endpoint } from '../addresses/urlFilters'

/** The registry app's HTTP client. Paths are relative to the server ("/users/resources/faqs"). */
export const apiClient = createHttpClient()

const isAbsoluteUrl = (url: string) => /^[a-z][a-z\d+.-]*:/i.test(url)

/** The couple's token must not reach any other server. */
const isOwnServer = (url: string) => new URL(url, WV.wvHost).origin === new URL(WV.wvHost).origin

beforeSending(apiClient, (config) => {
  const url = config.url ?? ''
  // Some callers omit the leading "/"; the browser would resolve such a path relative to the current page.
  config.url = endpoint(isAbsoluteUrl(url) || url.startsWith('/') ? url : `/${url}`)
  if (!WV.isApp && !csrfToken()) console.error('CSRF token not found')
  if (isOwnServer(config.url)) config.headers.set(sessionHeader())
})

// Guests have no session, and the reload of their page would lose what they have typed.
if (WV.preview_status !== false) leaveWhenSessionEnds(apiClient)
