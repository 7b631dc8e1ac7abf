import type { MiddlewareHandler } from 'hono'
import type { Couple } from '../records/couple'
import { fieldsOf } from '../routes/answers'
import type { ServiceEnv } from '../app'
import { sentToken } from '../session'

/** By key, the reply that it got; for as long as the first request runs, the promise of it. */
type Replies = Map<string, Promise<Response | undefined>>

/**
 * A request whose body carries a `send_key` is carried out once: a repeated one gets the first one's reply. Browsers
 * send a request again by themselves when the connection breaks, and the page never hears of it.
 * A refusal uses up no key, so that the same request can follow once a code was given.
 */
export function answerEachKeyOnce(): MiddlewareHandler<ServiceEnv> {
  const repliesOf = new WeakMap<Couple, Replies>()

  return async (context, next) => {
    const { send_key } = context.req.method === 'POST' ? await fieldsOf(context) : {}
    if (typeof send_key !== 'string' || !send_key) return next()
    const { couple } = context.var
    const replies: Replies = repliesOf.get(couple) ?? new Map()
    repliesOf.set(couple, replies)
    const key = [sentToken(context), context.req.path, send_key].join(' ')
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
