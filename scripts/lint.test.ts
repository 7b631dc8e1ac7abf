import { ESLint } from 'eslint'
import { expect, it } from 'vitest'

const eslint = new ESLint()
const SCREEN = 'src/app/settings/Sample.vue'
const script = (code: string) => `<script setup lang="ts">\n${code}\n</script>`

/** If the pattern of a rule no longer matches, the rule reports nothing, and nobody would notice. */
it.each([
  ['house/import-table', 'src/ui/sample.ts', "import '@/shell/pages'"],
  ['house/import-table', 'src/classic/shell/sample.ts', "import('../../app/store/user')"],
  ['house/import-table', 'service/sample.ts', "import '@/shell/records/site'"],
  ['house/folder-order', SCREEN, script("import '../gifts/routes'")],
  ['house/folder-order', 'src/app/store/sample.ts', "export * from '@/app/common/useCouple'"],
  ['house/folder-order', 'src/classic/shell/sample.ts', "import '../forms/useFormScreen'"],
  ['house/screens-send-nothing', SCREEN, script("import '../requests/changes'")],
  ['house/screens-send-nothing', 'src/app/store/sample.ts', "import '../requests/apiClient.ts'"],
  [
    'house/screens-send-nothing',
    'src/classic/gifts/Sample.vue',
    script("import '../shell/requests/clients'"),
  ],
  ['house/screens-send-nothing', 'src/signup/Sample.vue', script("import '@/shell/http'")],
  ['house/lazy-first', SCREEN, '<template><img :src="picture" loading="lazy" alt="" /></template>'],
  ['house/lazy-first', SCREEN, '<template><img srcset="a.png 2x" :loading="when" alt="" /></template>'],
  ['house/no-bare-fetch', 'src/app/gifts/sample.ts', "window.fetch('/gifts')"],
  ['house/no-loose-listeners', SCREEN, script("window.addEventListener('resize', alert)")],
  ['house/no-loose-listeners', SCREEN, script('setTimeout(alert)')],
  ['house/oldest-phones', SCREEN, '<template><div :inert="isCovered" /></template>'],
  [
    'house/oldest-phones',
    SCREEN,
    '<template><p /></template><style>p:has(a) { color: red; padding: 0 }</style>',
  ],
  ['house/one-couple', SCREEN, '<template><p>{{ WV.registrant_names }}</p></template>'],
  ['house/outside-link', SCREEN, '<template><a href="/help" target="_blank">Help</a></template>'],
  [
    'house/plain-look-ups',
    'src/app/store/sample.ts',
    'export const byId = computed(() => (id: number) => id)',
  ],
  ['house/store-name', 'src/app/store/sample.ts', "export const useSample = defineStore('sample', {})"],
  ['house/camel-case', 'src/classic/gifts/sample.ts', 'export const is_open = true'],
  ['house/await-together', 'src/shell/sample.test.ts', "export const open = page.waitForEvent('page')"],
  ['no-throw-literal', 'src/shell/sample.ts', "throw 'Not saved'"],
  ['prefer-promise-reject-errors', 'src/shell/sample.ts', "Promise.reject('Not saved')"],
  ['vue/no-v-html', SCREEN, '<template><p v-html="text" /></template>'],
  ['max-lines', SCREEN, script('alert()\n'.repeat(200))],
])('%s stops %s: %#', async (rule, filePath, code) => {
  const [result] = await eslint.lintText(code, { filePath })
  expect(result?.messages.map(({ ruleId }) => ruleId)).toEqual([rule])
})
