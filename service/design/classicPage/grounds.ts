/*
 * Lists the background patterns and turns one of them into two custom properties for the page: the
 * paper colour and the mask drawn over it. Each drawing becomes an SVG image inside the style
 * itself.
 */
import { at, blossom, dot, leaf, star, stroke, svg, times } from '../motifs'

/** The background pattern of the classic page. It is a mask, so that it gets the page's colours. */
export interface Ground {
  name: string
  /** The page's second paper colour instead of the first. */
  isTinted?: boolean
  /**
   * `size` is both the width and the height of the tile.
   */
  pattern?: { size: number; drawing: string }
}

const scattered = (motif: string, scale: number) =>
  at(20, 22, motif, { scale, turn: 20 }) + at(60, 62, motif, { scale, turn: -35 })

/**
 * Drawings have to continue across the edges of their tile. Linen has lines at 3 and 9 of 12, so
 * the gap to the next tile's first line is 6 as well.
 */
export const grounds: Ground[] = [
  { name: 'Plain Paper' },
  { name: 'Tinted Paper', isTinted: true },
  {
    name: 'Linen',
    isTinted: true,
    pattern: { size: 12, drawing: stroke('M0 3h12M0 9h12M3 0v12M9 0v12', 0.5) },
  },
  {
    name: 'Confetti',
    pattern: { size: 60, drawing: [[8, 10, 2], [38, 6, 3], [22, 30, 2.5], [52, 34, 2], [10, 50, 3], [40, 54, 2]].map(([x = 0, y = 0, radius = 0]) => dot(x, y, radius)).join('') }, // prettier-ignore
  },
  { name: 'Leaves', isTinted: true, pattern: { size: 80, drawing: scattered(leaf, 0.9) } },
  {
    name: 'Waves',
    isTinted: true,
    pattern: {
      size: 48,
      drawing: times(4, (row) => stroke(`M0 ${6 + row * 12}q6-6 12 0t12 0t12 0t12 0`, 1)),
    },
  },
  { name: 'Blossoms', isTinted: true, pattern: { size: 80, drawing: scattered(blossom, 0.9) } },
  { name: 'Stars', pattern: { size: 80, drawing: scattered(star, 0.55) + dot(60, 20, 1.2) + dot(20, 62, 1.2) } }, // prettier-ignore
]

/**
 * As a mask, this hides the pattern entirely, whereas `none` would mask nothing.
 */
const NOTHING = 'linear-gradient(transparent, transparent)'

/**
 * Without the encoding, a double quote in the SVG would end the `url("…")` early.
 */
export function groundStyle({ isTinted, pattern }: Ground): string {
  const tile = pattern && svg(pattern.size, pattern.size, pattern.drawing)
  return `--page-ground: var(--page-paper${isTinted ? '-alt' : ''}); --page-pattern: ${
    tile ? `url("data:image/svg+xml,${encodeURIComponent(tile)}")` : NOTHING
  }`
}
