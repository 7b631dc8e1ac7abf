import { readFileSync } from 'node:fs'
import { create, type Font } from 'fontkit'
import { fontFile, type Family } from './typefaces'

export interface Lettering {
  family: Family
  size: number
  /** The horizontal centre of the line. */
  x: number
  y: number
  /** The maximum width; longer lines get a smaller font. */
  maxWidth?: number
  /** Letter spacing, relative to the font size. */
  spacing?: number
}

const opened = new Map<string, Font>()

function open(family: Family, subset: string): Font {
  const file = fontFile(family, { subset, format: 'woff' })
  const font = opened.get(file) ?? (create(readFileSync(file)) as Font)
  opened.set(file, font)
  return font
}

/** Text with characters that our fonts lack is rendered with system fonts. */
function plainText(text: string, { size, x, y, maxWidth = Infinity }: Lettering): string {
  const letters = [...text].map((letter) => `&#${letter.codePointAt(0)};`)
  const fitted = Math.min(size, maxWidth / (letters.length * 0.7))
  return `<text x="${x}" y="${y}" font-size="${fitted}" font-family="serif" text-anchor="middle">${letters.join('')}</text>`
}

/** Converts a line of text to outlines, so that it looks the same on every device and in print. */
export function lettering(line: string, how: Lettering): string {
  const { family, size, x, y, maxWidth = Infinity, spacing = 0 } = how
  const text = line.normalize().replaceAll(/\p{Cc}/gu, '')
  const [latin, extended] = [open(family, 'latin'), open(family, 'latin-ext')]
  const has = (font: Font, letter: string) => font.hasGlyphForCodePoint(letter.codePointAt(0) ?? 0)
  if (![...text].every((letter) => has(latin, letter) || has(extended, letter))) return plainText(text, how)

  const gap = spacing * latin.unitsPerEm
  let outlines = ''
  let width = 0
  for (const [run] of text.matchAll(/[ -ÿ]+|./gu)) {
    const { glyphs, positions } = (has(latin, run) ? latin : extended).layout(run)
    glyphs.forEach((glyph, index) => {
      outlines += `<path transform="translate(${width})" d="${glyph.path.toSVG()}"/>`
      width += (positions[index]?.xAdvance ?? 0) + gap
    })
  }
  width -= gap
  const scale = Math.min(size / latin.unitsPerEm, maxWidth / Math.max(width, 1))
  return `<g stroke="none" transform="translate(${x - (width * scale) / 2} ${y}) scale(${scale} ${-scale})">${outlines}</g>`
}
