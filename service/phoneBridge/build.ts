import { join } from 'node:path'
import { build } from 'vite'

async function buildBridge(): Promise<string> {
  const built = await build({
    configFile: false,
    envDir: false,
    logLevel: 'warn',
    build: {
      write: false,
      minify: false,
      lib: { entry: join(import.meta.dirname, 'main.ts'), formats: ['iife'], name: 'phoneBridge' },
    },
  })
  const [result] = [built].flat()
  if (!result || !('output' in result)) throw new Error('The phone bridge was not built')
  return result.output[0].code
}

let bridge: Promise<string> | undefined

/** Builds the bridge as a single classic script, when it is first requested. */
export function readBridge(): Promise<string> {
  bridge ??= buildBridge()
  return bridge
}
