import { fileURLToPath } from 'node:url'
import type { ServiceApp } from '../service'

async function buildBridge(): Promise<string> {
  const { build } = await import('vite')
  const built = await build({
    configFile: false,
    envDir: false,
    logLevel: 'warn',
    build: {
      write: false,
      minify: false,
      lib: {
        entry: fileURLToPath(new URL('../phoneBridge/main.ts', import.meta.url)),
        formats: ['iife'],
        name: 'phoneBridge',
      },
    },
  })
  const [result] = [built].flat()
  if (!result || !('output' in result)) throw new Error('The phone bridge was not built')
  return result.output[0].code
}

let bridge: Promise<string> | undefined

/** The address where a phone shell keeps its bridge. */
export function bridgeRoutes(app: ServiceApp): void {
  app.get('/cordova.js', async (context) => {
    bridge ??= buildBridge()
    return context.body(await bridge, 200, {
      'Content-Type': 'text/javascript; charset=utf-8',
      'Cache-Control': 'no-cache',
    })
  })
}
