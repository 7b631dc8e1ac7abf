/*
 * Sanitises HTML with DOMPurify under one of two allow-lists. Callers await `loadCleaner` and pass
 * markup and a profile to the function it resolves to. The profile selects the tags and attributes
 * and, through a flag shared with a hook, whether inline styles are filtered. `plainTextOf` works
 * without the sanitiser.
 */
import type { Config, DOMPurify } from 'dompurify'

/** "text" is for texts from users or the server, "page" for the preview of a page and for page code to copy. */
export type MarkupProfile = 'text' | 'page'

type Clean = (markup: string, profile?: MarkupProfile) => string

const words = (list: string) => list.split(' ')

const textTags = words(
  'a abbr b blockquote br caption code dd del div dl dt em figcaption figure h1 h2 h3 h4 h5 h6 hr i img ins ' +
    'li mark ol p pre s small span strike strong sub sup table tbody td tfoot th thead tr u ul',
)
const textAttributes = words(
  'href src alt title class style target rel width height colspan rowspan dir lang start data-event',
)
/**
 * The pattern accepts the four named schemes and addresses without one: "/a" and "page.html"
 * match, "ftp:x" does not.
 */
const everywhere: Config = {
  ALLOW_DATA_ATTR: false,
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|tel):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
}

const allowed: Record<MarkupProfile, Config> = {
  text: { ...everywhere, ALLOWED_TAGS: textTags, ALLOWED_ATTR: textAttributes },
  page: {
    ...everywhere,
    ALLOWED_TAGS: [...textTags, ...words('article aside footer header label nav section textarea')],
    ALLOWED_ATTR: [...textAttributes, ...words('id for rows cols readonly role tabindex')],
  },
}

const harmlessStyle =
  /^\s*(?:color|background-color|text-align|font-weight|font-style|text-decoration)\s*:[\w\s#%.,()-]+$/i

/**
 * "color: red; position: fixed" becomes "color: red". The pattern admits brackets for values such
 * as rgb(1, 2, 3), so `url(` needs its own test.
 */
function keepHarmlessStyles(style: string): string {
  return style
    .split(';')
    .filter((rule) => harmlessStyle.test(rule) && !/url\s*\(/i.test(rule))
    .join(';')
}

function createCleaner(purify: DOMPurify): Clean {
  // The hooks are registered once and are not told the profile, so this flag must be set before
  // each `sanitize` call, which runs synchronously.
  let keepsStyles = false
  purify.addHook('uponSanitizeAttribute', (_element, attribute) => {
    if (attribute.attrName === 'style' && !keepsStyles)
      attribute.attrValue = keepHarmlessStyles(attribute.attrValue)
  })
  purify.addHook('afterSanitizeAttributes', (element) => {
    if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener')
  })
  return (markup, profile = 'text') => {
    keepsStyles = profile === 'page'
    return purify.sanitize(markup, { ...allowed[profile], RETURN_TRUSTED_TYPE: false })
  }
}

/** The text content of markup. */
export const plainTextOf = (markup: string): string =>
  new DOMParser().parseFromString(markup, 'text/html').body.textContent

let cleaner: Promise<Clean> | undefined

/** The sanitiser is loaded with the first markup, so that pages without any do not load it. */
export function loadCleaner(): Promise<Clean> {
  cleaner ??= import('dompurify').then(
    (purify) => createCleaner(purify.default(window)),
    (error: unknown) => {
      // Without this reset, a failed import would be kept and every later call would fail too.
      cleaner = undefined
      throw error
    },
  )
  return cleaner
}
