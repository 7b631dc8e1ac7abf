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
 * End-to-end tests use the built pages, with a server for each test file. They have their own build folder, because
 * `npm start` may be running.
 */
export default async function buildPages({ provide }: TestProject) {
  await installChromium()
  const outDir = await mkdtemp(join(tmpdir(), 'wishvale-pages-'))
  const { NODE_ENV } = process.env
  // With the test runner's value, the libraries would be built in development mode.
  process.env.NODE_ENV = 'production'
  const builder = await createBuilder({ mode: 'localhost', logLevel: 'error', build: { outDir } })
  await builder.buildApp()
  process.env.NODE_ENV = NODE_ENV
  provide('builtPages', outDir)
  return () => rm(outDir, { recursive: true })
}
