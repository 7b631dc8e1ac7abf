import { readFile, writeFile } from 'node:fs/promises'
import { dirname, join, parse } from 'node:path'
import {
  normalizePath,
  type EnvironmentOptions,
  type HtmlTagDescriptor,
  type Plugin,
  type Rolldown,
} from 'vite'

interface Page {
  document: string
  /**
   * The screens that a page usually opens with. Each gets one script; shared code is part of the page's own script.
   */
  firstScreens?: string[]
}

/** Vite names the first environment "client". */
const pages: Record<string, Page> = {
  client: { document: 'index' },
  registryApp: { document: 'registry-app' },
  weddingWebsite: { document: 'wedding-website' },
  classicPages: { document: 'classic-pages' },
  signupWizard: { document: 'signup-wizard', firstScreens: ['src/signup/wizard/steps/TypeView.vue'] },
  signup: {
    document: 'signup',
    firstScreens: ['src/signup/classic/router.ts', 'src/signup/classic/steps/ClassicCongratulationsStep.vue'],
  },
  paymentSetup: {
    document: 'payment-setup',
    firstScreens: ['src/signup/classic/chooser/PaymentOptionChooser.vue'],
  },
}

/**
 * Makes Chromium compile a script on another thread while it is loading, instead of function by function when it
 * runs.
 */
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad'
const ENTRY = /\/pages\/[\w-]+\.(html|ts)$/
const LIBRARIES = { vue: /\/node_modules\/@?vue\//, 'vue-router': /\/node_modules\/vue-router\// }

const source = (path: string) => normalizePath(join(import.meta.dirname, '..', path))
const nameOf = (screen: string) => parse(screen).name

/** A module and its static imports. */
function withImports(root: string, graph: Rolldown.ChunkingContext): Set<string> {
  const modules = new Set([root])
  for (const id of modules) for (const next of graph.getModuleInfo(id)?.importedIds ?? []) modules.add(next)
  return modules
}

/**
 * The page's entry and the router are small scripts of their own. Both create stack traces during start-up, for which
 * the engine parses their whole script again.
 */
function groupsOf({ document, firstScreens = [] }: Page): Rolldown.CodeSplittingGroup[] {
  const roots = [`pages/${document}.html`, ...firstScreens].map(source)
  let needs: Set<string>[] | undefined
  function scriptOf(id: string, graph: Rolldown.ChunkingContext): string | undefined {
    needs ??= roots.map((root) => withImports(root, graph))
    const root = roots[needs.findIndex((modules) => modules.has(id))]
    if (!root || ENTRY.test(id)) return undefined
    const library = Object.entries(LIBRARIES).find(([, place]) => place.test(id))
    if (library) return library[0]
    return !ENTRY.test(root) && id.startsWith(dirname(root)) ? nameOf(root) : 'start'
  }
  // A group includes the imports of its modules, so the lowest layer comes first.
  return scriptsOf(firstScreens).map((script) => ({
    debugName: script,
    name: (id, graph) => (scriptOf(id, graph) === script ? script : null),
  }))
}

/** Fonts are preloaded, because text has to be laid out again when its font arrives later. */
const fontLinks = (bundle: Rolldown.OutputBundle): HtmlTagDescriptor[] =>
  Object.keys(bundle)
    .filter((file) => /\/(figtree-latin-\d+|baskervville-latin-400)-normal-[\w-]+\.woff2$/.test(file))
    .map((file) => ({
      tag: 'link',
      attrs: { rel: 'preload', as: 'font', crossorigin: true, href: `./${file}` },
      injectTo: 'head',
    }))

const TABS = ['registry-app.html', 'classic-pages.html']

/** The tabs lead from one HTML page to the other, so each page lists the start files of the other. */
async function linkTabs(outDir: string): Promise<void> {
  const documents = await Promise.all(TABS.map((name) => readFile(join(outDir, name), 'utf8')))
  for (const [index, html] of documents.entries()) {
    const others = documents[1 - index]!.match(/(?<=")\.\/bundle\/[^"]+\.(?:js|css)(?=")/g) ?? []
    const links = others
      .filter((file) => !html.includes(file))
      .map((file) => `    <link rel="wv-next" href="${file}">\n`)
    await writeFile(join(outDir, TABS[index]!), html.replace('  </head>', `${links.join('')}  </head>`))
  }
}

const scriptsOf = (firstScreens: string[]) => [
  ...Object.keys(LIBRARIES),
  'start',
  ...firstScreens.map(nameOf),
]

function environmentOf(name: string, page: Page): EnvironmentOptions {
  const isFirst = name === 'client'
  return {
    consumer: 'client',
    build: {
      emptyOutDir: isFirst,
      copyPublicDir: isFirst,
      modulePreload: { polyfill: false },
      rolldownOptions: {
        input: source(`pages/${page.document}.html`),
        output: { codeSplitting: { groups: groupsOf(page) } },
      },
    },
  }
}

/**
 * Builds each page separately. In a common build, everything that two pages share would become a file of its own,
 * even a single icon, and many small files are slow on phones.
 */
export const pageBundles = (): Plugin => ({
  name: 'wishvale-page-bundles',
  apply: 'build',
  config: () => ({
    builder: {},
    environments: Object.fromEntries(
      Object.entries(pages).map(([name, page]) => [name, environmentOf(name, page)]),
    ),
  }),
  async buildApp(builder) {
    for (const [name, environment] of Object.entries(builder.environments)) {
      if (name in pages) await builder.build(environment)
    }
    await linkTabs(builder.config.build.outDir)
  },
  generateBundle: {
    // The comment counts only in the first line.
    order: 'post',
    handler(_options, bundle) {
      const atStart = scriptsOf(pages[this.environment.name]?.firstScreens ?? [])
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk' && atStart.includes(file.name)) file.code = `${COMPILE_AHEAD}\n${file.code}`
      }
    },
  },
  transformIndexHtml: (_html, { bundle = {} }) => fontLinks(bundle),
})
