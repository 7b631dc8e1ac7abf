export const MEME_FOLDER = '/_assets/images/memegenerator/'

/** The first is the default, so it is empty. */
export const stampNames = ['none', 'script', 'capitals', 'laurel', 'yes', 'rings'] as const
export const borderNames = ['line', 'double', 'mount', 'lace', 'leaves', 'stars'] as const

export type StampName = (typeof stampNames)[number]
export type BorderName = (typeof borderNames)[number]

const listed = (kind: string, names: readonly string[]) =>
  names.map((name, index) => ({ id: index + 1, filename: `${kind}_${name}.png` }))

/** The stamps and borders of the save-the-date cards, as part of the registry app's start data. */
export function memeData(origin: string) {
  const folder = (size: string) => `${origin}${MEME_FOLDER}${size}/`
  return {
    memeAssets: { t: folder('t'), s: folder('s'), l: folder('l') },
    memeStamps: listed('stamp', stampNames),
    memeBorders: listed('frame', borderNames),
  }
}

const layers = (kind: string, names: readonly string[]) =>
  listed(kind, names).map(({ id, filename }) => ({ id, file: filename }))

/** The same for the social pictures of the classic pages. */
export const memeLayers = { stamp: layers('stamp', stampNames), frame: layers('frame', borderNames) }
