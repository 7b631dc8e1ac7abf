import { beforeSending, createHttpClient } from '@/shell/http'
import { leaveWhenSessionEnds } from '@/shell/session/endedSession'
import { bearerHeader, csrfHeader, csrfToken } from '@/shell/session/requestHeaders'
import { WV } from '@/shell/session/wv'
import { endpoint } from '../addresses/urlFilters'

/** The registry app's one client. Paths are the service's own ("/users/resources/faqs"). */
export const apiClient = createHttpClient()

const isFullAddress = (url: string) => /^[a-z][a-z\d+.-]*:/i.test(url)

/** The couple's token is for the service alone. */
const isOwnService = (url: string) => new URL(url, WV.wvHost).origin === new URL(WV.wvHost).origin

beforeSending(apiClient, (config) => {
  const url = config.url ?? ''
  // Some callers leave out the leading "/"; on the web site such a path would hang under the current route.
  config.url = endpoint(isFullAddress(url) || url.startsWith('/') ? url : `/${url}`)
  if (!WV.isApp && !csrfToken()) console.error('CSRF token not found')
  if (isOwnService(config.url)) config.headers.set(WV.isApp ? bearerHeader() : csrfHeader())
})

leaveWhenSessionEnds(apiClient)
