import type { MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { ServiceEnv } from '../app'

/** Marks an answer in whose place the connection breaks. */
export const CUT_OFF = 'x-wv-cut-off'

/** Makes an answer fail, slow, empty or malformed, to see what a screen does with it. */
export interface PreparedAnswer {
  /** A path; "*" stands for anything ("/users/resources/*"). */
  path: string
  /** Any method when not given. */
  method?: string
  /** With a status or a body the answer is replaced; without either it only comes later. */
  status?: number
  /** In milliseconds. */
  delay?: number
  /** A text is sent as it stands, so it can be malformed JSON. */
  body?: unknown
  /** The service does what was asked first; only its answer is late or lost. */
  afterActing?: boolean
  /** The service does what was asked, and then the connection breaks: the browser itself may send it again. */
  cutConnection?: boolean
  /** How many requests it answers; all of them when not given. */
  times?: number
}

const pattern = (path: string) =>
  new RegExp(`^${path.split('*').map((part) => part.replace(/[\\^$.|?+()[\]{}]/g, '\\$&')).join('.*')}$`) // prettier-ignore

export function createPreparedAnswers() {
  let prepared: PreparedAnswer[] = []

  function take(method: string, path: string): PreparedAnswer | undefined {
    const answer = prepared.find(
      (one) => (one.method?.toUpperCase() ?? method) === method && pattern(one.path).test(path),
    )
    if (answer?.times !== undefined && --answer.times <= 0)
      prepared = prepared.filter((one) => one !== answer)
    return answer
  }

  const middleware: MiddlewareHandler<ServiceEnv> = async (context, next) => {
    const answer = take(context.req.method, context.req.path)
    if (answer?.afterActing || answer?.cutConnection) await next()
    if (answer?.delay) await new Promise((resolve) => setTimeout(resolve, answer.delay))
    if (!answer) return next()
    if (answer.cutConnection) return context.header(CUT_OFF, '1')
    if (answer.status === undefined && answer.body === undefined)
      return answer.afterActing ? undefined : next()
    const status = (answer.status ?? 200) as ContentfulStatusCode
    const { body = { message: 'Prepared answer' } } = answer
    context.res =
      typeof body === 'string'
        ? context.body(body, status, { 'Content-Type': 'application/json' })
        : context.json(body as object, status)
  }

  return {
    middleware,
    /** The newest one wins. */
    prepare: (answer: PreparedAnswer) => void prepared.unshift({ ...answer }),
    clear: () => void (prepared = []),
  }
}
