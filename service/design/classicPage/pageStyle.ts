/*
 * Composes the style sheet of the classic page from font faces, one rule per catalogue class and
 * the shared layout. The cover, colour, font and background classes assign --page-* variables, and
 * the layout reads them, so a page changes its design by swapping class names. Catalogue entries
 * find their values by id in the palettes, font pairs and grounds, and those lists must therefore
 * stay aligned with the catalogue.
 */
import { covers, designCatalogue, type Cover } from '../../records/catalogues/classicDesigns'
import { styles } from '../../records/catalogues/designs'
import { looks, STYLE_PICTURES } from '../looks'
import { palettes } from '../palettes'
import { byId } from '../styleSheets'
import { faceOf, fontFaces, fontPairs } from '../typefaces'
import { grounds, groundStyle } from './grounds'
import { layout } from './layout'

/**
 * The position of a look doubles as its id, counted from 1: 'Coastline' is at index 2, so style 3
 * supplies its folder, its radius is 14px and its drawing stands at the bottom. The looks and the
 * styles must therefore keep the same order.
 */
function coverStyle(cover: Cover, origin: string): string {
  const index = looks.findIndex(({ name }) => name === cover.look)
  const { radius, hangs } = byId(looks, index + 1)
  const drawing = (name: string) =>
    `url(${origin}${STYLE_PICTURES}${byId(styles, index + 1).css_file_name}/${name}.svg)`
  // Only one of the two variables is set. With a picture, the layout's transparent fallback hides
  // the drawing; without one, the cover has no background image. A picture that goes on sideways
  // is fitted to the height, so that the layout's repeat-x can tile it.
  const picture = cover.hasPicture
    ? `--page-cover: url(${origin}${cover.thumbnail}); --page-cover-size: ${cover.goesOn ? 'auto 100%' : 'cover'}`
    : `--page-drawing: ${drawing('frieze')}`
  return `${picture}; --page-drawing-side: ${hangs ? 'top' : 'bottom'}; --page-ornament: ${drawing('ornament')}; --page-frieze: ${drawing('frieze')}; --page-radius: ${radius}px`
}

/**
 * Looks only at the first hex digit, which tells whether red is below 128: #7f... counts as dark
 * and #80... as light. The colour must start with "#".
 */
const isDark = (color: string) => /^#[0-7]/.test(color)

function paletteStyle(id: number): string {
  const { paper, paperAlt, card, ink, muted, accent, onAccent, line } = byId(palettes, id)
  // On dark paper the cover drawing has the accent colour on the alternative paper; on light paper
  // the accent becomes the ground and the drawing takes the colour meant for writing on it.
  const [drawn, ground] = isDark(paper) ? [accent, paperAlt] : [onAccent, accent]
  return `--page-drawn: ${drawn}; --page-drawn-on: ${ground}; --page-paper: ${paper}; --page-paper-alt: ${paperAlt}; --page-card: ${card}; --page-ink: ${ink}; --page-muted: ${muted}; --page-accent: ${accent}; --page-on-accent: ${onAccent}; --page-line: ${line}`
}

function fontStyle(id: number): string {
  const [titles, text] = byId(fontPairs, id)
  return `--page-title: ${faceOf(titles)}; --page-text: ${faceOf(text)}`
}

/**
 * The style sheet of the classic page. The classes of the catalogue only set variables, so that the editor can use
 * them for its tiles.
 */
export function classicPageStyle(origin: string): string {
  const { colors, fonts, backgrounds } = designCatalogue
  // The customcover rule must follow the covers. All these selectors are a single class, so on an
  // element with both classes the later rule wins. It borrows the other fields of the first cover
  // and replaces only the look.
  const rules = [
    ...covers.map((cover) => [cover.class, coverStyle(cover, origin)]),
    // Pages with the couple's own photo have plain ornaments.
    ['customcover', coverStyle({ ...byId(covers, 1), look: 'Plain Linen' }, origin)],
    ...colors.map(({ id, class: name }) => [name, paletteStyle(id)]),
    ...fonts.map(({ id, class: name }) => [name, fontStyle(id)]),
    ...backgrounds.map(({ id, class: name }) => [name, groundStyle(byId(grounds, id))]),
  ]
  return `${fontFaces(origin)}\n${rules.map(([name, style]) => `.${name} { ${style} }`).join('\n')}\n${layout}`
}
