import { lettering } from './lettering'
import { FRIEZE, type Look } from './looks'
import { at, faint, svg, tinted } from './motifs'
import type { Palette } from './palettes'
import type { Family } from './typefaces'

const [WIDTH, HEIGHT] = [270, 180]

/** The thumbnail of a design: a heading with its ornament, and the frieze. */
export function drawThumbnail(look: Look, palette: Palette, family: Family, heading: string): string {
  const scale = WIDTH / FRIEZE.width
  const frieze = at(0, look.hangs ? 0 : HEIGHT - FRIEZE.height * scale, look.frieze, { scale })
  const y = look.hangs ? 108 : 70
  return svg(
    WIDTH,
    HEIGHT,
    `<rect width="100%" height="100%" fill="${palette.paperAlt}"/>` +
      tinted(palette.ink, lettering(heading, { family, size: 42, x: WIDTH / 2, y, maxWidth: WIDTH - 40 })) +
      at(WIDTH / 2 - 72, y + 16, look.ornament, { scale: 1.2 }) +
      faint(0.7, frieze),
    palette.accent,
  )
}
