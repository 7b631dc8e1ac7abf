import type { Config, DOMPurify } from 'dompurify'

type Clean = (markup: string) => string

const allowed: Config = {
  ALLOWED_TAGS: (
    'a abbr b blockquote br caption code dd del div dl dt em figcaption figure h1 h2 h3 h4 h5 h6 hr i img ins ' +
    'li mark ol p pre s small span strike strong sub sup table tbody td tfoot th thead tr u ul'
  ).split(' '),
  ALLOWED_ATTR: 'href src alt title class style target rel width height colspan rowspan dir lang start'.split(
    ' ',
  ),
  ALLOW_DATA_ATTR: false,
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
}

const harmlessStyle =
  /^\s*(?:color|background-color|text-align|font-weight|font-style|text-decoration)\s*:[\w\s#%.,()-]+$/i

function keepHarmlessStyles(style: string): string {
  return style
    .split(';')
    .filter((rule) => harmlessStyle.test(rule) && !/url\s*\(/i.test(rule))
    .join(';')
}

function createCleaner(purify: DOMPurify): Clean {
  purify.addHook('uponSanitizeAttribute', (_element, attribute) => {
    if (attribute.attrName === 'style') attribute.attrValue = keepHarmlessStyles(attribute.attrValue)
  })
  purify.addHook('afterSanitizeAttributes', (element) => {
    if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener')
  })
  return (markup) => purify.sanitize(markup, { ...allowed, RETURN_TRUSTED_TYPE: false })
}

/** What the markup says, for places that show no markup. */
export const plainTextOf = (markup: string): string =>
  new DOMParser().parseFromString(markup, 'text/html').body.textContent

let cleaner: Promise<Clean> | undefined

/** The cleaning comes with the first markup that is shown, so other pages do not load it. */
export function loadCleaner(): Promise<Clean> {
  cleaner ??= import('dompurify').then(
    (purify) => createCleaner(purify.default(window)),
    (error: unknown) => {
      cleaner = undefined
      throw error
    },
  )
  return cleaner
}
