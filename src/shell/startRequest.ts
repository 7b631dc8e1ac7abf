import { attempt } from '@/platform/attempt'
import { pageGlobal, setPageGlobal } from '@/platform/pageGlobals'
import { withTimeout } from './guards/withTimeout'
import { bearerHeader } from './session/requestHeaders'

/**
 * The app's pages cannot render before the response to their first request. `pages/early-bars.ts` sends it while the
 * scripts load, and the page then takes the response instead of sending the request itself.
 */
interface StartRequest {
  address: string
  /** The token that the request was sent with. Another couple may have signed in since. */
  token: string | undefined
  reply: Promise<unknown>
}

const SENT = 'startRequest'
/** In milliseconds. After that, the page sends the request once more, in case the connection hangs. */
const REPLY_TIMEOUT = 10_000

/** The storage key for the URL that the page has requested last time. Only the page's own script can compute it. */
const storageKey = () => `startRequest ${location.pathname}`

/** After any failure, the page sends the request itself and handles its error. */
async function load(address: string, headers: Record<string, string>): Promise<unknown> {
  try {
    const response = await fetch(address, {
      credentials: 'include',
      headers: { Accept: 'application/json', 'X-Requested-With': 'XMLHttpRequest', ...headers },
    })
    return response.ok ? await response.json() : undefined
  } catch (error) {
    console.debug('The page sends its first request itself:', error)
    return undefined
  }
}

export function sendStartRequest(): void {
  // The web site's pages contain their data. A later reload would take the response, which is as old as the page.
  if (pageGlobal('WV')) return
  const address = attempt(() => localStorage.getItem(storageKey()))
  if (!address) return
  const headers = bearerHeader()
  const request: StartRequest = { address, token: headers.Authorization, reply: load(address, headers) }
  setPageGlobal(SENT, request)
}

/** Resolves only with a response, so that a failure leaves the result to the page's own request. */
const anyReply = (reply: Promise<unknown>) =>
  new Promise((resolve) => void reply.then((body) => body && resolve(body)))

/**
 * Returns the response to the early request. `load` sends the request itself if there was none, if it failed, or if
 * its response takes long; whichever response arrives first is then used.
 */
export async function takeStartReply(address: string, load: () => Promise<unknown>): Promise<unknown> {
  attempt(() => localStorage.setItem(storageKey(), address))
  const sent = pageGlobal<StartRequest>(SENT)
  setPageGlobal(SENT, undefined)
  if (sent?.address !== address) return load()
  const early = sent.reply.then((body) => (sent.token === bearerHeader().Authorization ? body : undefined))
  return (await withTimeout(early, REPLY_TIMEOUT)) ?? Promise.race([anyReply(early), load()])
}
