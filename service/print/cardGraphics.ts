/*
 * Draws the small pictures above the names on registry cards. Their order is their style number,
 * so a new one moves the styles that have only large names.
 */
import { at, blossom, dot, heart, mirrored, ring, star, stroke, tinted, twig } from '../design/motifs'

/**
 * In card units; the width centres the picture, and 70, its half, is the axis for mirroring.
 */
export const GRAPHIC = { width: 140, height: 48 }

/** The pictures of the first three registry cards. */
export const cardGraphics = [
  tinted('#6f8f73', mirrored(70, at(80, 31, twig(4), { turn: -12, scale: 0.92 }))) +
    tinted('#c9806c', at(70, 26, blossom, { scale: 1.35 }) + mirrored(70, dot(88, 13, 2) + dot(95, 9, 1.4))),
  tinted('#b08a4a', mirrored(70, ring(61, 30, 14, 1.8) + stroke('M6 30h32', 0.8))) +
    tinted('#b08a4a', at(79, 8, star, { scale: 0.75 }) + at(94, 12, star, { scale: 0.35 })),
  tinted(
    '#27749e',
    `<g stroke-dasharray="1 4">${stroke('M6 38c24 8 52 4 58-12s-18-18-14-2 32 18 54 2', 1.4)}</g>` +
      stroke('M106 18l28-11-10 26-7-9zM117 24l17-17M117 24l-1 8 4-4', 1.3),
  ) + tinted('#c9806c', at(22, 22, heart, { scale: 0.65, turn: -12 })),
]
