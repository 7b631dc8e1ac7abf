/** The motifs of the website's styles and the print cards, all in `currentColor`. */

export const svg = (width: number, height: number, content: string, color = '#000') =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" color="${color}" fill="currentColor">${content}</svg>`

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('')

export const at = (x: number, y: number, content: string, { turn = 0, scale = 1 } = {}) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${content}</g>`

/** Adds the mirror image at the vertical axis `x`. */
export const mirrored = (x: number, content: string) =>
  `${content}<g transform="translate(${2 * x}) scale(-1 1)">${content}</g>`

export const tinted = (color: string, content: string) =>
  `<g color="${color}" fill="currentColor">${content}</g>`

export const faint = (opacity: number, content: string) => `<g opacity="${opacity}">${content}</g>`

export const solid = (path: string) => `<path d="${path}"/>`

export const stroke = (path: string, width = 1) =>
  `<path d="${path}" fill="none" stroke="currentColor" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

export const dot = (x: number, y: number, radius: number) => `<circle cx="${x}" cy="${y}" r="${radius}"/>`

export const ring = (x: number, y: number, radius: number, width = 1) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="currentColor" stroke-width="${width}"/>`

// The following motifs are centred at the origin and about 20 units wide.

export const leaf = solid('M0 0Q7-5.5 17 0Q7 5.5 0 0')
export const star = solid('M0-10Q1.2-1.2 10 0Q1.2 1.2 0 10Q-1.2 1.2-10 0Q-1.2-1.2 0-10')
export const heart = solid('M0 9C-16-2-7-14 0-5C7-14 16-2 0 9')
export const pine = solid('M0-26l5 10h-2.5l5 8h-3l5 7h-8.5v3h-2v-3h-8.5l5-7h-3l5-8h-2.5z')
export const blossom = dot(0, 0, 1.8) + times(8, (petal) => at(0, 0, '<ellipse cx="6.5" rx="3.7" ry="1.9"/>', { turn: petal * 45 })) // prettier-ignore

/** A twig to the right, with a pair of leaves every 12 units. */
export function twig(pairs: number): string {
  const pair = (index: number) =>
    [-38, 38].map((turn) => at(6 + index * 12, 0, leaf, { turn, scale: 0.85 - index * 0.04 })).join('')
  return stroke(`M0 0h${pairs * 12 + 2}`) + times(pairs, pair) + at(pairs * 12, 0, leaf, { scale: 0.7 })
}
