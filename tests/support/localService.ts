import { setImmediate as nextTurn } from 'node:timers/promises'
import type { AxiosInstance } from 'axios'
import { onTestFinished } from 'vitest'
import { createService } from '@service/service'

/** Simulates a bad connection for all requests of a client. */
interface Connection {
  /**
   * The server makes every change, but the response gets lost. A string selects the changes whose URL contains it.
   */
  losesChanges: boolean | string
  /** Nothing can be loaded. */
  losesLoads: boolean
  /** The server makes the next change, but from then on no response arrives. */
  breaks: boolean
  /** The server stores new texts, phone numbers and e-mail addresses in a form of its own. */
  rewrites: boolean
}

/** Changes the texts in a request that the couple's record does not contain yet. */
async function rewritten(request: Request, record: object): Promise<Request> {
  const known = JSON.stringify(record)
  function rewrite(text: unknown) {
    if (typeof text !== 'string' || known.includes(JSON.stringify(text).slice(1, -1))) return text
    if (/^\+[\d ]+$/.test(text)) return text.replaceAll(' ', '')
    return / |@|[a-z]\d$/.test(text) ? text.toUpperCase() : text
  }
  const { url, method, headers } = request
  const sent = await request.clone().text()
  if (headers.get('Content-Type')?.includes('multipart')) return request
  const fields = () => [...new URLSearchParams(sent)].map(([name, value]) => [name, String(rewrite(value))])
  const body = sent.startsWith('{')
    ? JSON.stringify(JSON.parse(sent, (_, value: unknown) => rewrite(value)))
    : new URLSearchParams(fields())
  return new Request(url, { method, headers, body })
}

let underWay = 0

/**
 * Waits until every request has its response and what follows from it has happened. For a check that something did
 * not happen: it does not depend on how fast the machine is.
 */
export async function untilQuiet(): Promise<void> {
  for (let turnsLeft = 5; turnsLeft > 0; turnsLeft--) {
    await nextTurn()
    if (underWay > 0) turnsLeft = 5
  }
}

const lost = () => new Response(null, { status: 504 })

/**
 * Sends the requests of one or several clients to the mock server, in memory and signed in. `answer` gets each
 * request first, and can return a response in its place, such as an error or malformed data.
 */
export function useLocalService(
  clients: AxiosInstance | AxiosInstance[],
  answer: (request: Request) => Response | Promise<Response | undefined> | undefined = () => undefined,
) {
  const service = createService()
  localStorage.setItem('token', service.signIn().token)
  const connection: Connection = { losesChanges: false, losesLoads: false, breaks: false, rewrites: false }
  const requests: { method: string; path: string; body: string }[] = []
  async function respond(sent: Request) {
    const request =
      connection.rewrites && sent.method !== 'GET' ? await rewritten(sent, service.couple) : sent
    const { pathname, search } = new URL(request.url)
    requests.push({ method: request.method, path: pathname + search, body: await request.clone().text() })
    const isLoad = request.method === 'GET'
    if (connection.breaks && !isLoad) connection.losesChanges = connection.losesLoads = true
    const { losesChanges, losesLoads } = connection
    if (isLoad && losesLoads) return lost()
    const response = (await answer(request)) ?? (await service.fetch(request))
    const isLost = typeof losesChanges === 'string' ? request.url.includes(losesChanges) : losesChanges
    return !isLoad && isLost ? lost() : response
  }
  let isOver = false
  onTestFinished(() => void (isOver = true))
  async function fetch(input: RequestInfo | URL, init?: RequestInit) {
    underWay++
    const response = await respond(new Request(input, init)).finally(() => underWay--)
    // The next test has stores of its own.
    return isOver ? new Promise<never>(() => undefined) : response
  }
  for (const { defaults } of [clients].flat()) {
    const before = { adapter: defaults.adapter, env: defaults.env }
    defaults.adapter = 'fetch'
    defaults.env = { ...defaults.env, Request, Response: Response as never, fetch }
    onTestFinished(() => void Object.assign(defaults, before))
  }
  return { service, requests, connection }
}
