/** The drawn pictures of `images/scenes/`. */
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

/** The pictures lie beside the folder of the built scripts, whatever the path of the page (the web site has many). */
const scriptAddress = import.meta.url
const root = import.meta.env.DEV ? '/' : new URL('..', scriptAddress).href

/** A picture that travels with the app ("logo/mark.svg"). */
export const packagedImage = (path: string) => `${root}images/${path}`

export const sceneAddress = (scene: SceneName) => packagedImage(`scenes/${scene}.svg`)

/** The same thing always gets the same scene, and a list of things gets different ones. */
export function sceneFor(text: string): SceneName {
  let sum = 0
  for (const letter of text) sum = (sum * 31 + letter.charCodeAt(0)) % 9973
  return scenes[sum % scenes.length] ?? 'coast'
}
