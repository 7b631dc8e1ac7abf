import { Hono } from 'hono'
import { createCouple, type Couple } from './records/couple'
import { bridgeRoutes } from './routes/bridge'
import { sessionRoutes } from './routes/session'
import { requireSession } from './session'

/** Marks an answer that the service leaves to whoever serves the pages. */
export const UNHANDLED = 'x-wv-unhandled'

export interface ServiceEnv {
  Bindings: { readPage?: (name: string) => Promise<string> }
  Variables: { couple: Couple }
}

export type ServiceApp = Hono<ServiceEnv>

/** A small stand-in of the server: one couple's data, in memory. */
export function createService() {
  let couple = createCouple()
  const app: ServiceApp = new Hono<ServiceEnv>()
  app.use(async (context, next) => {
    context.set('couple', couple)
    await next()
  })
  bridgeRoutes(app)
  sessionRoutes(app)
  app.use('/users/*', requireSession)
  app.notFound((context) => context.body(null, 404, { [UNHANDLED]: '1' }))

  return {
    fetch: async (request: Request, env: ServiceEnv['Bindings'] = {}) => app.fetch(request, env),
    reset: () => void (couple = createCouple()),
    get couple() {
      return couple
    },
  }
}
