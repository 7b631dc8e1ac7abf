import { readFile } from 'node:fs/promises'
import { basename } from 'node:path'
import type { ServiceApp } from '../app'
import { fontFile, subsets } from './typefaces'

const fonts = (
  [
    ['Figtree', 400],
    ['Figtree', 600],
    ['Baskervville', 400],
  ] as const
).flatMap(([family, weight]) =>
  subsets.map(({ subset, range }) => {
    // The file's base name becomes the public address, so it must be unique in the list.
    const file = fontFile(family, { weight, subset })
    return { family, weight, range, file, name: basename(file) }
  }),
)

/** The app's two fonts, for the pages that the mock server renders. */
export const pageFonts = fonts
  .map(
    ({ family, weight, range, name }) =>
      `@font-face { font-family: ${family}; font-weight: ${weight}; src: url(/local-service/fonts/${name}); font-display: swap; unicode-range: ${range} }`,
  )
  .join('\n')

export function fontRoutes(app: ServiceApp): void {
  for (const { file, name } of fonts) {
    app.get(`/local-service/fonts/${name}`, async (context) => {
      // The file is read at each request, so a missing one fails only then, not at the start.
      const font = await readFile(file)
      return context.body(new Uint8Array(font), 200, { 'Content-Type': 'font/woff2' })
    })
  }
}
