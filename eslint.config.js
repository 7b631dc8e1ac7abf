import { dirname, relative, resolve } from 'node:path'
import prettier from 'eslint-config-prettier'
import regexp from 'eslint-plugin-regexp'
import vue from 'eslint-plugin-vue'
import typescript from 'typescript-eslint'

const root = import.meta.dirname

/** The allowed imports. Every area can also import from itself. */
const mayImport = {
  platform: [],
  ui: ['platform'],
  shell: ['ui', 'platform'],
  app: ['shell', 'ui', 'platform'],
  classic: ['shell', 'ui', 'platform'],
  signup: ['shell', 'ui', 'platform'],
}

/** The folders inside a generation of pages, from the top down. Folders on the same level never import each other. */
const levels = {
  app: [
    ['frame'],
    ['dashboard', 'settings', 'gifts', 'guests', 'site'],
    ['common'],
    ['store'],
    ['rules'],
    ['requests'],
    ['addresses'],
  ],
  classic: [['frame'], ['setup', 'account', 'editing', 'gifts', 'sharing'], ['forms'], ['shell']],
}

const isTest = (file) => file.endsWith('.test.ts')

function areaOf(path) {
  const [top, area] = path.split('/')
  return top === 'src' ? area : top
}

/** The path of an import from the project's root; packages have the prefix "npm/". */
function pathOf(written, importer) {
  const name = written.replace(/\.ts$/, '')
  if (name.startsWith('@/')) return `src/${name.slice(2)}`
  if (/^@(service|tests)\//.test(name)) return name.slice(1)
  return name.startsWith('.') ? relative(root, resolve(dirname(importer), name)) : `npm/${name}`
}

/** Creates a rule from a function that gets both paths of every import and returns an error message. */
function importRule(complaintAbout) {
  return {
    meta: { type: 'problem', schema: [] },
    create(context) {
      const file = relative(root, context.filename)
      function check(node) {
        const name = node.source?.value
        if (typeof name !== 'string') return
        const message = complaintAbout(file, pathOf(name, context.filename), node.importKind === 'type')
        if (message) context.report({ node, message })
      }
      return {
        ImportDeclaration: check,
        ImportExpression: check,
        ExportNamedDeclaration: check,
        ExportAllDeclaration: check,
      }
    },
  }
}

function againstTable(file, imported, isType) {
  const [from, to] = [areaOf(file), areaOf(imported)]
  if (to === from || to === 'npm') return
  if (from === 'service') {
    if (isTest(file) || (isType && imported.startsWith('src/shell/records'))) return
    return 'The local service imports only the types of src/shell/records.'
  }
  if (!(from in mayImport) || mayImport[from].includes(to)) return
  if (isTest(file) && ['service', 'tests'].includes(to)) return
  if (isType && file.startsWith('src/shell/records/') && to === 'service') return
  return `src/${from} may not import from ${to}.`
}

function againstOrder(file, imported) {
  const area = areaOf(file)
  if (!(area in levels) || areaOf(imported) !== area || isTest(file)) return
  const [from, to] = [file, imported].map((path) => path.split('/')[2])
  if (from === to) return
  const [upper, lower] = [from, to].map((folder) => levels[area].findIndex((level) => level.includes(folder)))
  if (upper < 0 || lower < 0) return `${upper < 0 ? from : to} has no level in eslint.config.js yet.`
  if (upper >= lower) return `${from}/ may not import from ${to}/: move what both need further down.`
}

const clients = [
  'npm/axios',
  'src/shell/http',
  'src/classic/shell/requests/clients',
  'src/classic/shell/requests/postJSON',
]

function againstSending(file, imported) {
  if (areaOf(file) !== 'app' && file.endsWith('.vue') && clients.includes(imported)) {
    return 'Screens send nothing themselves: put the request into a file beside the screen.'
  }
  if (areaOf(file) !== 'app' || file.startsWith('src/app/requests/') || isTest(file)) return
  if ([...clients, 'src/app/requests/apiClient'].includes(imported)) {
    return 'Requests go through sendChange, ask or useResource.'
  }
  if (imported.startsWith('src/app/requests/') && !/^src\/app\/(store\/|frame\/start)/.test(file)) {
    return 'Screens send nothing themselves: add an action to a store module.'
  }
}

/** Creates a rule that reports everything its selectors match, in scripts, templates and the text of styles. */
function forbidding(message, ...selectors) {
  return {
    meta: { type: 'problem', schema: [] },
    create(context) {
      const selector = selectors.join(', ')
      const found = { [selector]: (node) => context.report({ node, message }) }
      const { defineTemplateBodyVisitor, defineDocumentVisitor } = context.sourceCode.parserServices
      if (!defineTemplateBodyVisitor) return found
      const inStyles = { [selector]: (node) => node.parent?.name === 'style' && found[selector](node) }
      return {
        ...defineTemplateBodyVisitor({ ...found }, found),
        ...defineDocumentVisitor(inStyles, { triggerSelector: 'Program' }),
      }
    },
  }
}

const callOf = (names) =>
  `CallExpression:matches([callee.name=/^(${names})$/], [callee.property.name=/^(${names})$/])`

const house = {
  rules: {
    // A promise that fails while the test waits for something else ends the whole run.
    'await-together': forbidding(
      'Start it together with the action that it waits for: `await Promise.all([page.waitForEvent(…), act()])`.',
      'VariableDeclarator > CallExpression[callee.property.name=/^waitFor[A-Z]/]',
      'VariableDeclarator > CallExpression > MemberExpression > CallExpression[callee.property.name=/^waitFor[A-Z]/]',
    ),
    'camel-case': forbidding(
      "Our own names are camelCase; snake_case is the server's.",
      ':matches(VariableDeclarator, FunctionDeclaration) > Identifier.id[name=/^[a-z]+_/]',
    ),
    'lazy-first': forbidding(
      'Safari requests a picture as soon as it has a `src`, so `loading` comes before it.',
      ':matches([key.name=/^src/], [key.argument.name=/^src/]) ~ :matches([key.name="loading"], [key.argument.name="loading"])',
    ),
    'no-bare-fetch': forbidding(
      "Screens send nothing themselves, and every request has a time limit: use the page's client.",
      callOf('fetch|sendBeacon'),
      'NewExpression[callee.name="XMLHttpRequest"]',
    ),
    'no-loose-listeners': forbidding(
      'Listeners and timers go with their component: take them from @vueuse/core.',
      callOf('addEventListener|setTimeout|setInterval'),
    ),
    // TypeScript's `lib` reports newer methods of the language, but not newer functions of the browser.
    'oldest-phones': forbidding(
      'iOS 15.4 and Chrome 99 do not know this.',
      'MemberExpression[object.name="AbortSignal"][property.name=/^(timeout|any)$/]',
      'MemberExpression[object.name="URL"][property.name=/^(canParse|parse)$/]',
      callOf(
        'checkVisibility|requestIdleCallback|requestSubmit|showPicker|startViewTransition|setHTMLUnsafe|getHTML|moveBefore',
      ),
      'NewExpression[callee.name=/^(OffscreenCanvas|CompressionStream|DecompressionStream|CloseWatcher)$/]',
      // The oldest browsers cannot parse such a pattern, so the whole script would fail.
      'Literal[regex.pattern=/\\(\\?<[=!]/]',
      'Literal[regex.flags=/v/]',
      // Without the property, Vue writes `inert="false"`, which blocks every tap. `|| undefined` removes the attribute.
      'VAttribute[key.argument.name="inert"] > VExpressionContainer > :not([operator="||"][right.name="undefined"])',
      // A layout that depends on ":has" needs a fallback in `@supports not selector(:has(*))`.
      'VText[value=/^(?![^]*@supports not selector)[^]*:has\\([^{}]*\\{[^{}]*[^-](width|height|padding|margin|display|position|pointer-events):/]',
    ),
    'one-couple': forbidding(
      'Names, country and currency come from useCouple().',
      'MemberExpression[object.name="WV"][property.name=/^(registrant_names|currency|currencycode|countrycode)$/]',
    ),
    'outside-link': forbidding(
      'A link out of the app is an OutsideLink.',
      'VAttribute[key.name="target"][value.value="_blank"]',
    ),
    'plain-look-ups': forbidding(
      'A look-up is a plain function, not a computed value that gives one.',
      'CallExpression[callee.name="computed"] > ArrowFunctionExpression > ArrowFunctionExpression.body',
    ),
    'store-name': forbidding(
      'A store is named use…Store.',
      'VariableDeclarator[init.callee.name="defineStore"] > Identifier.id[name!=/^use[A-Z]\\w*Store$/]',
    ),
    'import-table': importRule(againstTable),
    'folder-order': importRule(againstOrder),
    'screens-send-nothing': importRule(againstSending),
  },
}

export default typescript.config(
  { ignores: ['dist/', 'dist-localhost/', 'node_modules/', 'pages/public/'] },
  ...typescript.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: typescript.parser } },
  },
  {
    plugins: { house, regexp },
    rules: {
      'house/import-table': 'error',
      'house/folder-order': 'error',
      'house/screens-send-nothing': 'error',
      'max-lines': ['error', { max: 400, skipBlankLines: true, skipComments: true }],
      'no-empty': ['error', { allowEmptyCatch: false }],
      'no-throw-literal': 'error',
      'prefer-promise-reject-errors': 'error',
      // A long text must not keep a slow pattern busy for minutes.
      'regexp/no-super-linear-backtracking': ['error', { report: 'potential' }],
      'no-restricted-globals': ['error', { name: 'event', message: 'Take the event from the handler.' }],
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
      'vue/component-api-style': ['error', ['script-setup']],
      'vue/no-v-html': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    rules: {
      'house/camel-case': 'error',
      'house/oldest-phones': 'error',
      'house/outside-link': 'error',
      'house/plain-look-ups': 'error',
      'house/store-name': 'error',
    },
  },
  {
    files: ['src/**/*.vue'],
    rules: {
      'house/lazy-first': 'error',
      'house/no-bare-fetch': 'error',
      'house/no-loose-listeners': 'error',
      'max-lines': ['error', { max: 200 }],
    },
  },
  {
    files: ['src/app/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    rules: { 'house/no-bare-fetch': 'error', 'house/one-couple': 'error' },
  },
  // The fields of a store have the server's names. Pictures are loaded with `fetch`, because other hosts must not get
  // the session's token.
  { files: ['src/app/store/**'], rules: { 'house/camel-case': 'off', 'house/no-bare-fetch': 'off' } },
  { files: ['src/app/common/useCouple.ts'], rules: { 'house/one-couple': 'off' } },
  { files: ['src/ui/buttons/OutsideLink.vue'], rules: { 'house/outside-link': 'off' } },
  // The only component that renders markup. It sanitises it first.
  { files: ['src/ui/SafeMarkup.vue'], rules: { 'vue/no-v-html': 'off' } },
  { files: ['service/records/**'], rules: { 'max-lines': 'off' } },
  { files: ['**/*.test.ts', 'tests/**'], rules: { 'house/await-together': 'error', 'max-lines': 'off' } },
  // A step that is not awaited races with the next one.
  {
    files: ['tests/**/*.ts'],
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: root } },
    rules: { '@typescript-eslint/no-floating-promises': 'error' },
  },
  prettier,
)
