import { dirname, relative, resolve } from 'node:path'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import typescript from 'typescript-eslint'

const root = import.meta.dirname

/** Who may import what; an area can always import from itself. */
const mayImport = {
  platform: [],
  ui: ['platform'],
  shell: ['ui', 'platform'],
  app: ['shell', 'ui', 'platform'],
  classic: ['shell', 'ui', 'platform'],
  signup: ['shell', 'ui', 'platform'],
}

function areaOf(path) {
  const [top, area] = relative(root, path).split('/')
  return top === 'src' ? area : top
}

const importTable = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const file = context.filename
    const from = areaOf(file)
    const isTest = file.endsWith('.test.ts')
    function check(node) {
      const name = node.source?.value
      if (typeof name !== 'string' || !/^(\.|@\/|@(service|tests)\/)/.test(name)) return
      const path = name.startsWith('@/')
        ? resolve(root, 'src', name.slice(2))
        : /^@(service|tests)\//.test(name)
          ? resolve(root, name.slice(1))
          : resolve(dirname(file), name)
      const to = areaOf(path)
      if (to === from) return
      if (from === 'service') {
        const isRecordType =
          node.importKind === 'type' && relative(root, path).startsWith('src/shell/records')
        if (!isRecordType && !isTest)
          context.report({ node, message: 'The local service imports only the types of src/shell/records.' })
        return
      }
      if (!(from in mayImport) || mayImport[from].includes(to)) return
      if (isTest && ['service', 'tests'].includes(to)) return
      context.report({ node, message: `src/${from} may not import from ${to}.` })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    }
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
    plugins: { house: { rules: { 'import-table': importTable } } },
    rules: {
      'house/import-table': 'error',
      'max-lines': ['error', { max: 400, skipBlankLines: true, skipComments: true }],
      'no-empty': ['error', { allowEmptyCatch: false }],
      'no-restricted-globals': ['error', { name: 'event', message: 'Take the event from the handler.' }],
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
      'vue/component-api-style': ['error', ['script-setup']],
      'vue/no-v-html': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/prop-name-casing': 'off',
    },
  },
  // The one place that shows markup; it cleans it first.
  { files: ['src/ui/SafeMarkup.vue'], rules: { 'vue/no-v-html': 'off' } },
  { files: ['service/records/**', 'src/**/texts/**'], rules: { 'max-lines': 'off' } },
  prettier,
)
