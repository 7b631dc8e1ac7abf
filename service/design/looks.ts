/*
 * Defines the looks of the website as SVG fragments and builds the style sheet for one of them.
 * The drawings are composed from the motifs by moving, turning, scaling and mirroring, in the
 * units of ORNAMENT and FRIEZE. In the page they serve as masks, so only their shape and opacity
 * count and the colour comes from the style sheet. A frieze repeats sideways, and whatever reaches
 * its left or right edge has to meet its continuation there.
 */
import { at, blossom, dot, faint, leaf, mirrored, pine, solid, star, stroke, times, twig } from './motifs'

/**
 * The coordinates below are written for these sizes, with x = 60 as the centre of an ornament.
 * Changing a size alone does not rescale the paths.
 */
export const ORNAMENT = { width: 120, height: 16 }
export const FRIEZE = { width: 360, height: 72 }
export const STYLE_PICTURES = '/assets/img/site-themes/'

/** A style of the website. Its drawings have the accent colour of the colour scheme. */
export interface Look {
  /**
   * Covers refer to a look by this name, so a new name must be changed there too.
   */
  name: string
  /**
   * Corner radius in pixels. Above 10 it also turns the site's buttons into pills.
   */
  radius: number
  /** The ornament below every heading. */
  ornament: string
  /** The frieze at the bottom of every second section and of the page. */
  frieze: string
  /** The frieze is at the top instead. */
  hangs?: boolean
}

/**
 * Two lines that leave the gap free on both sides of the centre: rules(20) draws from 6 to 40 and,
 * mirrored, from 80 to 114.
 */
const rules = (gap: number) => mirrored(60, stroke(`M6 8H${60 - gap}`, 0.8))

/** Elements that cross an edge of the frieze continue at the opposite edge. */
const seamless = (content: string) => times(3, (index) => at((index - 1) * FRIEZE.width, 0, content))

/**
 * Heights repeat after seven plants and the three kinds after three, so a combination returns only
 * after 21, more than the 18 plants drawn. Plant 1, for example, is 30 high and becomes a twig
 * with Math.round(30 / 13) = 2 pairs of leaves, turned to point up.
 */
function meadowPlant(index: number): string {
  const height = [46, 30, 56, 36, 26, 50, 34][index % 7] ?? 0
  const stem = stroke(`M0 0v${-height}`) + at(0, -8, leaf, { turn: -52, scale: 0.75 }) + at(0, -15, leaf, { turn: -128, scale: 0.65 }) // prettier-ignore
  const plant = [
    stem + at(0, -height - 6, blossom, { scale: 0.9 }),
    faint(0.6, at(0, 0, twig(Math.round(height / 13)), { turn: -90, scale: 0.85 })),
    stem + times(7, (bud) => dot(bud % 2 ? 2.4 : -2.4, 8 - height - bud * 3, 2.3 - bud * 0.15)),
  ][index % 3]
  // The plants stand 20 units apart and are rooted at 74, just below the lower edge at 72, so no
  // stem ends in the air. The tilt stays between -9 and 9 degrees: plant 0 gets -9 and plant 1
  // gets 2.
  return at(10 + index * 20, 74, plant ?? '', { turn: ((index * 11) % 19) - 9 })
}

/**
 * Each "t" mirrors the curve before it, so crests and troughs alternate, and 360 / length must be
 * an even number for the tile to join smoothly: 90 gives four arcs, 60 six and 45 eight. A crest
 * reaches half of rise, because that value places the control point. A negative rise begins with a
 * trough.
 */
const swell = (y: number, length: number, rise: number) =>
  solid(`M0 72V${y}q${length / 2} ${-rise} ${length} 0${times(360 / length - 1, () => `t${length} 0`)}V72z`)

/**
 * Two half circles over a base line at y, with seven rays from 22.5 to 157.5 degrees between the
 * horizontals.
 */
const fan = (x: number, y: number) =>
  at(x, y, stroke('M-30 0a30 30 0 0 1 60 0M-25 0a25 25 0 0 1 50 0') + times(7, (ray) => at(0, 0, stroke('M7 0h14'), { turn: -22.5 * (ray + 1) }))) // prettier-ignore

const garland = (x: number) =>
  mirrored(x + 90, at(x, 4, twig(4), { turn: 26 }) + at(x + 44, 27, faint(0.7, twig(3)), { turn: 9 })) +
  dot(x + 86, 43, 3.5) +
  dot(x + 94, 44, 3.5)

/**
 * The order matters: coverStyle uses the position, counted from 1, as the id of the matching
 * style. Inserting or moving a look would pair the ones after it with the wrong folders.
 */
export const looks: Look[] = [
  {
    name: 'Plain Linen',
    radius: 2,
    ornament: stroke('M36 6.5h48M46 10h28', 0.8),
    frieze: stroke('M0 56h360', 2) + stroke('M0 61h360', 0.8),
  },
  {
    name: 'Wildflowers',
    radius: 22,
    ornament: at(60, 8, blossom, { scale: 0.75 }) + mirrored(60, at(71, 8, twig(4), { scale: 0.68 })),
    frieze: seamless(times(18, meadowPlant)),
  },
  {
    name: 'Coastline',
    radius: 14,
    ornament: stroke(`M24 5.5q6-6 12 0${times(5, () => 't12 0')}M48 11.5q6-6 12 0t12 0`, 1.1),
    frieze: faint(0.35, swell(34, 90, 20)) + faint(0.4, swell(48, 60, -14)) + faint(0.6, swell(61, 45, 10)),
  },
  {
    name: 'Mountain Lodge',
    radius: 6,
    ornament: stroke('M8 14h32l9-9 5 5 7-9 10 13h41M57 6l3 2 2-2 3 1', 1.1),
    frieze:
      faint(0.3, solid('M0 72V44l44-30 30 24 22-12 34 26 62-48 44 38 30-20 52 36 42-14v28z')) +
      faint(0.4, solid('M0 72V60l70-20 70 24 100-16 70 18 50-6v12z')) +
      [22, 40, 55, 168, 184, 284, 300, 318].map((x, index) => at(x, 71, pine, { scale: 0.8 + (index % 3) * 0.25 })).join(''), // prettier-ignore
  },
  {
    name: 'City Lights',
    radius: 0,
    ornament: rules(20) + stroke('M60 1l7 7-7 7-7-7zM49 3l-5 5 5 5M71 3l5 5-5 5') + dot(60, 8, 1.6),
    frieze: times(6, (index) => fan(30 + index * 60, 72)) + times(7, (index) => at(index * 60, 44, star, { scale: 0.55 })), // prettier-ignore
  },
  {
    name: 'Olive Grove',
    radius: 10,
    ornament: dot(60, 8, 2.4) + mirrored(60, at(66, 8, twig(5), { scale: 0.68 })),
    frieze: garland(0) + garland(180),
    hangs: true,
  },
  {
    name: 'Starlight',
    radius: 18,
    ornament: rules(26) + at(60, 8, star, { scale: 0.8 }) + mirrored(60, at(44, 8, star, { scale: 0.4 })),
    frieze: times(12, (index) => {
      // The remainder scatters the heights without randomness, so the file is the same each time.
      // y stays between 12 and 58: star 0 hangs at 12, star 1 at 41 and star 2 at 23.
      const [x, y] = [15 + index * 30, 12 + ((index * 29) % 47)]
      // The sizes go round through 0.5, 0.72 and 0.94.
      const hanging = at(x, y, star, { scale: 0.5 + (index % 3) * 0.22 })
      // The thread runs from the upper edge to 8 units above the star's centre. The dot halfway to
      // the next star sits at 70 - y, so it is low where the star is high.
      return faint(0.5, stroke(`M${x} 0V${y - 8}`, 0.6)) + hanging + dot(x + 15, 70 - y, 1)
    }),
    hangs: true,
  },
]

/**
 * The folder must hold ornament.svg and frieze.svg. A radius of 10 stays 10px on buttons, while 14
 * becomes 999px, a full pill. For a look that hangs, the inset pins the frieze to the top and the
 * extra room is reserved above instead of below. The frieze height grows with the window, from
 * 48px at 400px width to 72px at 880px.
 */
export function styleSheet({ radius, hangs }: Look, folder: string): string {
  const picture = (name: string) => `url(${STYLE_PICTURES}${folder}/${name}.svg)`
  return `:root {
  --site-radius: ${radius}px;
  --site-button-radius: ${radius > 10 ? 999 : radius}px;
  --site-ornament: ${picture('ornament')};
  --site-room-${hangs ? 'above' : 'below'}: 1.5rem;
}
.wedding-site .site-button, .wedding-site .site-button-outline { border-radius: var(--site-button-radius) }
.wedding-site .module-section:nth-of-type(even):not(.full)::before, .wedding-site .closing-band::before {
  position: absolute;
  inset: ${hangs ? '0 0 auto' : 'auto 0 0'};
  z-index: -1;
  height: clamp(48px, 28px + 5vw, ${FRIEZE.height}px);
  content: '';
  background: var(--site-accent);
  opacity: 0.42;
  -webkit-mask: ${picture('frieze')} center / auto 100% repeat-x;
  mask: ${picture('frieze')} center / auto 100% repeat-x;
}
.wedding-site .closing-band { position: relative }
.wedding-site .closing-band::before { opacity: 1 }
`
}
