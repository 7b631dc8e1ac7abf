import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createBuilder } from 'vite'
import type { TestProject } from 'vitest/node'
import { installChromium } from '../../scripts/chromium.mjs'

declare module 'vitest' {
  interface ProvidedContext {
    builtPages: string
  }
}

/**
 * The journeys drive the pages as they are built, each file with a server of its own. The build lies apart
 * from that of a started app, which may be in use.
 */
export default async function buildPages({ provide }: TestProject) {
  await installChromium()
  const outDir = await mkdtemp(join(tmpdir(), 'wishvale-pages-'))
  const { NODE_ENV } = process.env
  // The test runner's own value would build the libraries with all their development checks.
  process.env.NODE_ENV = 'production'
  const builder = await createBuilder({ mode: 'localhost', logLevel: 'error', build: { outDir } })
  await builder.buildApp()
  process.env.NODE_ENV = NODE_ENV
  provide('builtPages', outDir)
  return () => rm(outDir, { recursive: true })
}
