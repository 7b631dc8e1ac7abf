import { createHttpClient, statusOf } from '@/shell/http'
import { bearerHeader, csrfHeader, csrfToken } from '@/shell/session/requestHeaders'
import { forgetSession } from '@/shell/session/signOut'
import { WV } from '@/shell/session/wv'
import { endpoint } from '../addresses/urlFilters'

/** The registry app's one client. Paths are the service's own ("/users/resources/faqs"). */
export const apiClient = createHttpClient()

let finishedWrites = 0

/** How many changes have been sent and answered; tells a load whether its reply may be older than one. */
export const writesFinished = () => finishedWrites

const isFullAddress = (url: string) => /^[a-z][a-z\d+.-]*:/i.test(url)

/** The couple's token is for the service alone. */
const isOwnService = (url: string) => new URL(url, WV.wvHost).origin === new URL(WV.wvHost).origin

apiClient.interceptors.request.use((config) => {
  const url = config.url ?? ''
  // Some callers leave out the leading "/"; on the web site such a path would hang under the current route.
  config.url = endpoint(isFullAddress(url) || url.startsWith('/') ? url : `/${url}`)
  if (!WV.isApp && !csrfToken()) console.error('CSRF token not found')
  if (isOwnService(config.url)) config.headers.set(WV.isApp ? bearerHeader() : csrfHeader())
  return config
})

function countWrite(method: string | undefined): void {
  if (method && !['get', 'head'].includes(method.toLowerCase())) finishedWrites++
}

apiClient.interceptors.response.use(
  (response) => {
    countWrite(response.config.method)
    return response
  },
  (error: unknown) => {
    const config = (error as { config?: { method?: string } } | undefined)?.config
    countWrite(config?.method)
    if (WV.isApp && statusOf(error) === 401) forgetSession()
    throw error
  },
)
