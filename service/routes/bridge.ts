import type { ServiceApp } from '../app'

/** The address where a phone shell keeps its bridge. */
export function bridgeRoutes(app: ServiceApp): void {
  app.get('/cordova.js', async (context) => {
    const { readBridge } = context.env
    if (!readBridge) return context.notFound()
    return context.body(await readBridge(), 200, {
      'Content-Type': 'text/javascript; charset=utf-8',
      'Cache-Control': 'no-cache',
    })
  })
}
