/** The illustrations in `images/scenes/`. */
const scenes = [
  'coast',
  'mountains',
  'table',
  'cake',
  'sailing',
  'city',
  'garden',
  'couple',
  'letters',
  'gifts',
] as const

export type SceneName = (typeof scenes)[number]

/** Relative to the folder of the built scripts, because the web site serves pages at different paths. */
const scriptAddress = import.meta.url
const root = import.meta.env.DEV ? '/' : new URL('..', scriptAddress).href

/** The URL of a picture of the app itself, such as "logo/mark.svg". */
export const packagedImage = (path: string) => `${root}images/${path}`

export const sceneAddress = (scene: SceneName) => packagedImage(`scenes/${scene}.svg`)

/** Returns the same scene for the same key, and different ones within a list. */
export function sceneFor(text: string): SceneName {
  let sum = 0
  for (const letter of text) sum = (sum * 31 + letter.charCodeAt(0)) % 9973
  return scenes[sum % scenes.length] ?? 'coast'
}
