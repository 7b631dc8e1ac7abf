/*
 * Composes the faces of registry and save-the-date cards as SVG text. Registry cards are drawn in
 * a space of 350 by 200 units, save-the-date cards in a square of SIDE units. The overlay is meant
 * to lie on a photo, while the other faces are complete drawings in dark ink. Both backs share the
 * QR code.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { lettering } from '../design/lettering'
import { at, solid, svg, tinted } from '../design/motifs'
import type { Family } from '../design/typefaces'
import { qrModules } from '../pictures/qrCode'
import type { BorderName, StampName } from '../records/catalogues/memes'
import { cardGraphics, GRAPHIC } from './cardGraphics'
import { borders, centred, SIDE, stamps } from './stampsAndBorders'

/** The drawings of a registry card, with 100 units per inch. */
const CARD = { width: 350, height: 200 }
const MIDDLE = CARD.width / 2
const INK = '#2d3135'
const LOGO = join(import.meta.dirname, '../../pages/public/images/logo/logo-registered-primary-70.svg')

/** For styles without a picture. */
const largeNames: Family[] = ['Parisienne', 'Baskervville', 'DM Serif Display']

/**
 * Styles count from 1: the pictures come first, then the fonts, so 3 + 3 gives 1 to 6.
 */
export const CARD_STYLES = cardGraphics.length + largeNames.length

const line = (text: string, family: Family, size: number, y: number, spacing = 0) =>
  lettering(text, { family, size, x: MIDDLE, y, spacing, maxWidth: CARD.width - 40 })

/** A text followed by the logo. `width` is that of the text. */
function withLogo(words: string, width: number, y: number): string {
  // Text, a gap of 4 and a logo of 68 are centred as one group. With width 96 it starts at 91, the
  // logo at 191, and it ends at 259.
  const left = MIDDLE - (width + 72) / 2
  const text = lettering(words, { family: 'Figtree', size: 13, x: left + width / 2, y, maxWidth: width })
  return text + at(left + width + 4, y - 14.3, readFileSync(LOGO, 'utf8'), { scale: 68 / 125 })
}

function qrCode(address: string, x: number, y: number, side: number): string {
  const rows = qrModules(address)
  // All dark modules become unit squares in one path. The rows include the light border, so `side`
  // does too: 21 modules make 29 rows, and a side of 140 gives about 4.8 units a module.
  const squares = rows.flatMap((row, top) =>
    row.map((isDark, left) => (isDark ? `M${left} ${top}h1v1h-1z` : '')),
  )
  return tinted('#000', at(x, y, solid(squares.join('')), { scale: side / rows.length }))
}

export function registryCardFront(
  style: number,
  [first = '', second = '']: string[],
  address: string,
): string {
  const graphic = cardGraphics[style - 1]
  // Style 5 has no graphic and takes largeNames[1]. Styles with a graphic get a negative index
  // here, hence the default font.
  const family = largeNames[style - 1 - cardGraphics.length] ?? 'Baskervville'
  const and = first && second ? 'and' : ''
  const names = graphic
    ? at(MIDDLE - GRAPHIC.width / 2, 24, graphic) + line(`${first} ${and} ${second}`.trim(), family, 28, 110)
    : line(first, family, 36, 56) +
      line(and.toUpperCase(), 'Figtree', 9, 78, 0.3) +
      line(second, family, 36, 114)
  const where = withLogo('are registered at', 96, 148) + line(address, 'Figtree', 11, 171)
  return svg(CARD.width, CARD.height, names + where, INK)
}

export const registryCardBack = (address: string) =>
  svg(
    CARD.width,
    CARD.height,
    qrCode(address, MIDDLE - 70, 12, 140) + withLogo('View zid uverezud at', 118, 172),
    INK,
  )

export interface SaveTheDateChoice {
  stamp: StampName
  border: BorderName
  hashtag: string
  date: string
}

/**
 * Darkens the top and the bottom, where the white stamp and words are, and leaves the middle of
 * the photo clear.
 */
const SHADE = `<linearGradient id="shade" x2="0" y2="1"><stop stop-opacity=".5"/><stop offset=".4" stop-opacity="0"/>
<stop offset=".62" stop-opacity="0"/><stop offset="1" stop-opacity=".62"/></linearGradient>
<rect width="100%" height="100%" fill="url(#shade)"/>`

/** The layers on the photo. */
export function saveTheDateOverlay({ stamp, border, hashtag, date }: SaveTheDateChoice): string {
  const words = centred(hashtag, 'Baskervville', 30, 420) + centred(date, 'Figtree', 18, 450, 0.2)
  // Later layers cover earlier ones, so the shade must come first.
  return svg(SIDE, SIDE, SHADE + borders[border]() + stamps[stamp]() + words, '#fff')
}

/**
 * The code holds the full address; only the printed line is shortened.
 */
export function saveTheDateBack(names: string, address: string, shortAddress: string): string {
  const words = centred(names, 'Baskervville', 36, 110) + centred(shortAddress, 'Figtree', 15, 400)
  return svg(SIDE, SIDE, qrCode(address, 130, 135, 240) + words, INK)
}
