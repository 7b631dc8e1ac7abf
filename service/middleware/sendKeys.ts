import type { MiddlewareHandler } from 'hono'
import type { Couple } from '../records/couple'
import { fieldsOf } from '../routes/answers'
import type { ServiceEnv } from '../app'

/** The response to each key. It is pending while the first request runs. */
type Replies = Map<string, Promise<Response | undefined>>

/**
 * Carries out a request with a `send_key` only once, and responds to a repeated key with the first response. Browsers
 * may send a request again by themselves when the connection breaks, without telling the page. An error does not use
 * up the key, so that the same request can follow once a one-time code was entered.
 *
 * It runs after the checks of who may send the request: the first response is not for everybody.
 */
export function runEachSendKeyOnce(): MiddlewareHandler<ServiceEnv> {
  const repliesOf = new WeakMap<Couple, Replies>()

  return async (context, next) => {
    const { send_key } = context.req.method === 'POST' ? await fieldsOf(context) : {}
    if (typeof send_key !== 'string' || !send_key) return next()
    const { couple } = context.var
    const replies: Replies = repliesOf.get(couple) ?? new Map()
    repliesOf.set(couple, replies)
    const key = `${context.req.url} ${send_key}`
    while (replies.has(key)) {
      const first = await replies.get(key)
      if (first) return first.clone()
    }

    let settle: (reply?: Response) => void = () => undefined
    replies.set(key, new Promise((resolve) => (settle = resolve)))
    context.set('sendKey', send_key)
    await next()
    if (!context.res.ok) replies.delete(key)
    settle(context.res.ok ? context.res.clone() : undefined)
  }
}
