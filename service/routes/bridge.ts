import type { ServiceApp } from '../app'

/** The path of the phone shell's bridge script. */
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
