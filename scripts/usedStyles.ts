import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { PurgeCSS } from 'purgecss'
import { normalizePath, type Plugin } from 'vite'

const root = join(import.meta.dirname, '..')
const THEME = normalizePath(join(root, 'pages/styles/theme.scss'))
const SOURCES = ['pages', 'src', 'service/records'].map((folder) => join(root, folder))
const SAVES_SETTLE = 100

/** Classes that can occur in markup from the server. */
const MARKUP_CLASSES = `alert alert-danger alert-info alert-success alert-warning btn btn-link btn-primary
  btn-secondary fw-bold img-fluid lead list-unstyled small table text-center text-danger text-muted text-success`

const isSource = (file: string) => /\.(vue|ts|html)$/.test(file) && !file.endsWith('.test.ts')
const wordsOf = (text: string) => [...new Set(text.match(/[\w-]+/g))]

function readSources(): string {
  return SOURCES.flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter(isSource)
      .map((file) => readFileSync(join(folder, file), 'utf8')),
  ).join('\n')
}

/**
 * Removes the rules for classes that do not occur in `sources`. `btn-${kind}` counts as all classes that begin with
 * "btn-".
 */
export async function withoutUnusedClasses(css: string, sources: string): Promise<string> {
  const beginnings = new Set(sources.match(/\b[a-z][\w-]*-(?=\$\{|['"] \+)/g))
  // Selectors for elements and attributes are always kept, because markup from the server can contain them.
  const all = wordsOf(css)
  const used = {
    classes: wordsOf(`${sources} ${MARKUP_CLASSES}`),
    tags: all,
    ids: all,
    attributes: { names: all, values: all },
    undetermined: [],
  }
  const [result] = await new PurgeCSS().purge({
    css: [{ raw: css }],
    content: [{ raw: sources, extension: 'txt' }],
    defaultExtractor: () => used,
    safelist: [...beginnings].map((beginning) => new RegExp(`^${beginning}`)),
  })
  return result?.css ?? css
}

/**
 * `legend + *` makes Chrome recalculate the styles of a whole list whenever an entry changes. It is replaced by a
 * rule for fieldsets, because all our legends are direct children of one.
 */
const withoutSlowRule = (css: string) => css.replace(/\blegend\s*\+\s*\*/, 'fieldset > :not(legend)')

/** Removes unused rules of Bootstrap, both during development and in a build. */
export function usedStyles(): Plugin {
  return {
    name: 'wishvale-used-styles',
    transform: {
      filter: { id: THEME },
      handler: async (css) => ({
        code: await withoutUnusedClasses(withoutSlowRule(css), readSources()),
        map: null,
      }),
    },
    configureServer({ watcher, environments: { client } }) {
      let timer: NodeJS.Timeout | undefined
      watcher.add(SOURCES).on('all', (_event, file) => {
        const theme = client.moduleGraph.getModuleById(THEME)
        if (!theme || !isSource(file)) return
        clearTimeout(timer)
        timer = setTimeout(() => void client.reloadModule(theme), SAVES_SETTLE)
      })
    },
  }
}
