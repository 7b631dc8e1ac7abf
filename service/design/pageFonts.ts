import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { ServiceApp } from '../app'

const FILES = join(import.meta.dirname, '../../node_modules/@fontsource')
const fonts = [
  { family: 'Figtree', weight: 400 },
  { family: 'Figtree', weight: 600 },
  { family: 'Baskervville', weight: 400 },
].map((font) => ({ ...font, name: `${font.family.toLowerCase()}-latin-${font.weight}-normal.woff2` }))

/** The app's two fonts, for the pages that the mock server renders. */
export const pageFonts = fonts
  .map(
    ({ family, weight, name }) =>
      `@font-face { font-family: ${family}; font-weight: ${weight}; src: url(/local-service/fonts/${name}); font-display: swap }`,
  )
  .join('\n')

export function fontRoutes(app: ServiceApp): void {
  for (const { family, name } of fonts) {
    app.get(`/local-service/fonts/${name}`, async (context) => {
      const font = await readFile(join(FILES, family.toLowerCase(), 'files', name))
      return context.body(new Uint8Array(font), 200, { 'Content-Type': 'font/woff2' })
    })
  }
}
