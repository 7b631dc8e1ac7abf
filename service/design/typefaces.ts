import { readFileSync } from 'node:fs'
import { join } from 'node:path'

interface Typeface {
  generic: string
  /** The first font is for titles. */
  weights: number[]
  /** Scales the font, so that all fonts look equally large. */
  scale?: number
  /** The font is part of the app. */
  isInApp?: boolean
}

const typefaces = {
  Baskervville: { generic: 'serif', weights: [400], isInApp: true },
  Figtree: { generic: 'sans-serif', weights: [400, 600], isInApp: true },
  Parisienne: { generic: 'cursive', weights: [400], scale: 1.18 },
  'DM Serif Display': { generic: 'serif', weights: [400] },
  'Cormorant Garamond': { generic: 'serif', weights: [500], scale: 1.14 },
  'Josefin Sans': { generic: 'sans-serif', weights: [400] },
  Fraunces: { generic: 'serif', weights: [500], scale: 0.95 },
  Lora: { generic: 'serif', weights: [400, 600] },
  Jost: { generic: 'sans-serif', weights: [400, 600], scale: 1.04 },
} satisfies Record<string, Typeface>

export type Family = keyof typeof typefaces
export type FontPairing = [titles: Family, text: Family]

export const fontPairs: FontPairing[] = [
  ['Baskervville', 'Figtree'],
  ['Parisienne', 'Lora'],
  ['DM Serif Display', 'Lora'],
  ['Cormorant Garamond', 'Jost'],
  ['Josefin Sans', 'Jost'],
  ['Fraunces', 'Figtree'],
]

export const FONT_FOLDER = '/assets/fonts/site-themes/'
const PACKAGES = join(import.meta.dirname, '../../node_modules/@fontsource')

/** The letters of each file of a font. Browsers load "latin-ext" only for letters such as the ł of Michał. */
const letters = JSON.parse(readFileSync(join(PACKAGES, 'figtree', 'unicode.json'), 'utf8')) as object
export const subsets = Object.entries(letters).map(([subset, range]) => ({ subset, range: String(range) }))

const packageOf = (family: string) => family.toLowerCase().replaceAll(' ', '-')

export const faceOf = (family: Family) => `'${family} Web', '${family}', ${typefaces[family].generic}`

export function fontFile(
  family: Family,
  { weight = typefaces[family].weights[0], subset = 'latin', format = 'woff2' } = {},
): string {
  const name = packageOf(family)
  return join(PACKAGES, name, 'files', `${name}-${subset}-${weight}-normal.${format}`)
}

export const webFonts = (Object.entries(typefaces) as [Family, Typeface][])
  .filter(([, { isInApp }]) => !isInApp)
  .flatMap(([family, { weights, scale = 1 }]) =>
    weights.flatMap((weight) =>
      subsets.map(({ subset, range }) => {
        const name = `${packageOf(family)}-${subset}-${weight}.woff2`
        return { family, weight, scale, subset, range, name }
      }),
    ),
  )

/** Declares all fonts, so that the editor can show them. Browsers load only those that are used. */
export const fontFaces = (origin: string) =>
  webFonts
    .map(
      ({ family, weight, scale, range, name }) =>
        `@font-face { font-family: '${family} Web'; font-weight: ${weight}; font-display: swap; size-adjust: ${Math.round(scale * 100)}%; src: url(${origin}${FONT_FOLDER}${name}); unicode-range: ${range} }`,
    )
    .join('\n')

export function fontSheet([titles, text]: FontPairing, origin: string): string {
  return `${fontFaces(origin)}
:root {
  --site-font-title: ${faceOf(titles)};
  --site-font-text: ${faceOf(text)};
}
.wedding-site { font-synthesis-weight: none }
`
}
