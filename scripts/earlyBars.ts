import { createHash } from 'node:crypto'
import { join } from 'node:path'
import { build, createServer, type InlineConfig, type Plugin, type Rolldown } from 'vite'

const source = (path: string) => join(import.meta.dirname, '..', path)
const PLACE = '<early-bars></early-bars>'

/** Replaces the browser's globals, which do not exist during the build. */
const noPage = {
  window: '({})',
  location: '({ pathname: "", origin: "" })',
  localStorage: '({ getItem: () => null, setItem: () => null })',
}

/** Renders the bars to HTML, with the same components that are used later in the browser. */
async function renderBars(config: InlineConfig): Promise<string> {
  const server = await createServer({
    ...config,
    configFile: false,
    define: noPage,
    logLevel: 'error',
    appType: 'custom',
    optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, ws: false, watch: null },
  })
  const { renderEarlyBars } = (await server.ssrLoadModule(
    source('src/shell/bars/early/render.ts'),
  )) as typeof import('../src/shell/bars/early/render.ts')
  const html = await renderEarlyBars()
  await server.close()
  return html
}

/** A plain script, because a module runs only after the first paint. */
async function buildScript(config: InlineConfig): Promise<string> {
  const input = source('pages/early-bars.ts')
  const output = await build({
    ...config,
    configFile: false,
    logLevel: 'error',
    build: { write: false, rolldownOptions: { input, output: { format: 'iife' } } },
  })
  return (output as Rolldown.RolldownOutput).output[0].code
}

/**
 * Adds the top and bottom bars to the HTML pages with an `<early-bars>` element, so that the first paint has them.
 */
export function earlyBars(config: () => InlineConfig): Plugin {
  let prepared: Promise<{ html: string; script: string; fileName: string }> | undefined

  async function prepare() {
    const [html, script] = await Promise.all([renderBars(config()), buildScript(config())])
    const hash = createHash('sha256').update(script).digest('base64url').slice(0, 8)
    return { html, script, fileName: `bundle/early-bars-${hash}.js` }
  }

  return {
    name: 'wishvale-early-bars',
    apply: 'build',
    generateBundle: {
      order: 'pre',
      async handler() {
        const { fileName, script } = await (prepared ??= prepare())
        this.emitFile({ type: 'asset', fileName, source: script })
      },
    },
    async transformIndexHtml(page) {
      if (!page.includes(PLACE)) return page
      const { html, fileName } = await (prepared ??= prepare())
      return {
        html: page.replace(PLACE, () => `<template id="bars">${html}</template>${PLACE}`),
        tags: [{ tag: 'script', attrs: { src: `./${fileName}` }, injectTo: 'head' }],
      }
    },
  }
}
