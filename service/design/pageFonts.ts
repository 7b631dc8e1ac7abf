import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { ServiceApp } from '../app'

const FILES = join(import.meta.dirname, '../../node_modules/@fontsource')
const families = { Figtree: 'figtree', Baskervville: 'baskervville' }

/** The app's two fonts, for the pages that the mock server renders. */
export const pageFonts = Object.entries(families)
  .map(
    ([family, name]) =>
      `@font-face { font-family: ${family}; src: url(/local-service/fonts/${name}); font-display: swap }`,
  )
  .join('\n')

export function fontRoutes(app: ServiceApp): void {
  for (const name of Object.values(families)) {
    app.get(`/local-service/fonts/${name}`, async (context) => {
      const font = await readFile(join(FILES, name, 'files', `${name}-latin-400-normal.woff2`))
      return context.body(new Uint8Array(font), 200, { 'Content-Type': 'font/woff2' })
    })
  }
}
