/*
 * Holds the stamps and borders of save-the-date cards, as functions that return SVG fragments for
 * a square of SIDE units. The caller wraps them in an svg element, whose colour the frames take
 * through currentColor. Most borders are drawn for the top edge only and then turned around the
 * centre.
 */
import { lettering } from '../design/lettering'
import { at, blossom, dot, faint, heart, mirrored, ring, star, stroke, times, twig } from '../design/motifs'
import type { Family } from '../design/typefaces'
import type { BorderName, StampName } from '../records/catalogues/memes'

/** The width and height of a save-the-date card, in units of the drawings. */
export const SIDE = 500
const MIDDLE = SIDE / 2

export const centred = (text: string, family: Family, size: number, y: number, spacing = 0) =>
  lettering(text, { family, size, x: MIDDLE, y, spacing, maxWidth: 400 })

/**
 * The stroke lies half on each side of the rectangle's edge, so an inset of half the width reaches
 * the card's edge: 11 with 22 covers 0 to 22.
 */
const frame = (inset: number, width: number) =>
  `<rect x="${inset}" y="${inset}" width="${SIDE - 2 * inset}" height="${SIDE - 2 * inset}" fill="none" stroke="currentColor" stroke-width="${width}"/>`

/**
 * Content for the top edge appears on all four sides; whatever is in one corner appears in each.
 */
const allRound = (content: string) =>
  times(4, (side) => `<g transform="rotate(${side * 90} ${MIDDLE} ${MIDDLE})">${content}</g>`)

/** Stamps are at the top of the card, above the faces on the photo. */
export const stamps: Record<StampName, () => string> = {
  none: () => '',
  script: () => centred('Save the Date', 'Parisienne', 68, 118),
  capitals: () =>
    centred('SAVE THE DATE', 'Josefin Sans', 32, 100, 0.22) + stroke('M170 56h160M170 120h160', 1.5),
  laurel: () =>
    centred('Save the Date', 'Baskervville', 50, 100) +
    at(MIDDLE, 130, heart, { scale: 0.9 }) +
    mirrored(MIDDLE, at(MIDDLE + 22, 130, twig(6), { scale: 1.1 })),
  yes: () => centred('We said', 'Parisienne', 44, 84) + centred('YES!', 'DM Serif Display', 72, 152, 0.06),
  rings: () =>
    mirrored(MIDDLE, ring(MIDDLE - 12, 72, 20, 2.5)) +
    centred('We’re getting married', 'Cormorant Garamond', 42, 138),
}

export const borders: Record<BorderName, () => string> = {
  line: () => frame(18, 2),
  double: () => frame(14, 5) + frame(25, 1.5),
  mount: () => frame(11, 22),
  // The bows are 25 apart, and 20 × 25 is exactly the side of 500.
  lace: () => frame(4, 8) + allRound(times(20, (bow) => dot(12.5 + bow * 25, 6, 12) + dot(bow * 25, 25, 2))),
  leaves: () =>
    allRound(
      at(24, 24, blossom, { scale: 1.2 }) +
        mirrored(MIDDLE, at(40, 24, twig(6), { scale: 1.1 })) +
        stroke('M146 24h208', 1.2),
    ),
  // Twelve steps of 38 lead from 22 to 478, the next corner, so the corners match. An even number
  // of steps keeps large and small stars alternating all the way round.
  stars: () => allRound(times(12, (one) => at(22 + one * 38, 22, star, { scale: one % 2 ? 0.55 : 1.1 }))),
}

/** The placeholder in the pickers if nothing is selected. */
export const nothing = faint(0.8, ring(MIDDLE, MIDDLE, 110, 16) + stroke('M172 328 328 172', 16))
