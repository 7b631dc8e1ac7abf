import type { HonoRequest, MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { ServiceEnv } from '../app'
import { oddReply } from './oddReplies'

/** A response with this header is not sent: the connection is closed instead. */
export const CUT_OFF = 'x-wv-cut-off'

/** Replaces or delays responses, to test how a screen handles errors, timeouts and malformed data. */
export interface MockResponse {
  /** The path of the request; "*" matches anything ("/users/resources/*"). */
  path: string
  /** Default: any method. */
  method?: string
  /** A status or a body replaces the response. Without either, it is only delayed. */
  status?: number
  /** In milliseconds. After the time limit of the app, the request is no longer carried out. */
  delay?: number
  /** It is carried out all the same, as by a server without such a limit. */
  late?: boolean
  /** A string is sent as it is, so that it can be malformed JSON. */
  body?: unknown
  /** The request is carried out first; only its response is late or lost. */
  afterActing?: boolean
  /** The request is carried out, then the connection breaks. The browser may send it again by itself. */
  cutConnection?: boolean
  /** A JSON response is changed in ways that another server may have (`oddReply`). */
  odd?: boolean
  /** For how many requests; default: all. */
  times?: number
}

/** How long the app waits for a response, in milliseconds. */
function timeLimitOf(request: HonoRequest): number {
  if (request.header('content-type')?.startsWith('multipart/')) return 180_000
  if (request.path === '/users/runSiteConversionJob') return 120_000
  return /^(\/SendInfo)?\/signup\b/.test(request.path) ? 60_000 : 30_000
}

/** The app has said that it does not know the outcome, and the couple may have saved something newer since then. */
const isOverdue = ({ delay = 0, late }: MockResponse, request: HonoRequest) =>
  !late && delay > timeLimitOf(request)

const pattern = (path: string) =>
  new RegExp(`^${path.split('*').map((part) => part.replace(/[\\^$.|?+()[\]{}]/g, '\\$&')).join('.*')}$`) // prettier-ignore

export function createMockResponses() {
  let mocks: MockResponse[] = []

  function take(method: string, path: string): MockResponse | undefined {
    const mock = mocks.find(
      (one) => (one.method?.toUpperCase() ?? method) === method && pattern(one.path).test(path),
    )
    if (mock?.times !== undefined && --mock.times <= 0) mocks = mocks.filter((one) => one !== mock)
    return mock
  }

  const middleware: MiddlewareHandler<ServiceEnv> = async (context, next) => {
    const mock = take(context.req.method, context.req.path)
    if (mock?.afterActing || mock?.cutConnection || mock?.odd) await next()
    // Below "/local-service/" are outside services, such as the one for places.
    const isOurs = !context.req.path.startsWith('/local-service/')
    if (mock?.odd && isOurs && context.res.headers.get('content-type')?.includes('json')) {
      context.res = Response.json(oddReply(await context.res.json()), context.res)
    }
    if (mock?.delay) await new Promise((resolve) => setTimeout(resolve, mock.delay))
    if (!mock) return next()
    if (mock.cutConnection) return context.header(CUT_OFF, '1')
    if (mock.status === undefined && mock.body === undefined) {
      if (mock.afterActing || mock.odd) return undefined
      if (!isOverdue(mock, context.req)) return next()
      return context.json({ message: 'The request came too late.' }, 503)
    }
    const status = (mock.status ?? 200) as ContentfulStatusCode
    const { body = { message: 'Mock response' } } = mock
    context.res =
      typeof body === 'string'
        ? context.body(body, status, { 'Content-Type': 'application/json' })
        : context.json(body as object, status)
  }

  return {
    middleware,
    /** If several match a request, the newest one is used. */
    add: (mock: MockResponse) => void mocks.unshift({ ...mock }),
    clear: () => void (mocks = []),
  }
}
