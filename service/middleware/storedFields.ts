import type { MiddlewareHandler } from 'hono'
import { fieldsOf } from '../routes/answers'
import type { ServiceEnv } from '../app'

/** Not part of any form. */
const TECHNICAL = ['send_key', '_token', 'expectResponse']

/**
 * For the routes of forms: responds with an error if a field was sent that the route has not read. Otherwise the app
 * would report a new field as saved, although it is lost. `unused` are fields that the mock server does not need.
 * A route must read its fields by name: `{ ...fields }` reads all of them.
 */
export function storesEachField(...unused: string[]): MiddlewareHandler<ServiceEnv> {
  return async (context, next) => {
    const sent = Object.keys(await fieldsOf(context))
    const unread = new Set(sent.filter((name) => ![...TECHNICAL, ...unused].includes(name)))
    context.set('unread', unread)
    await next()
    if (!context.res.ok || unread.size === 0) return
    const message = `The mock server does not store “${[...unread].join('”, “')}” (${context.req.path}).`
    console.error(message)
    context.res = Response.json({ message }, { status: 422 })
  }
}
