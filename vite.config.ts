/*
 * Configures how the pages under `pages` are served and built, while settings and aliases are
 * resolved from the folder above them. The component plugins and aliases are also handed to
 * `earlyBars`, so both setups resolve imports alike. The mode picks the output folder: `localhost`
 * writes to dist-localhost, any other mode to dist.
 */
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { FileSystemIconLoader } from 'unplugin-icons/loaders'
import icons from 'unplugin-icons/vite'
import { defineConfig } from 'vite'
import packageRecord from './package.json' with { type: 'json' }
import { pageBundles } from './scripts/bundles.ts'
import { earlyBars } from './scripts/earlyBars.ts'
import { newerUnits, OLDEST_PHONES } from './scripts/oldestPhones.ts'
import { requiredSettings } from './scripts/requiredSettings.ts'
import { withoutUnusedAxios } from './scripts/usedAxios.ts'
import { usedStyles } from './scripts/usedStyles.ts'
import { localService } from './service/vitePlugin.ts'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const brand = FileSystemIconLoader(here('pages/public/images/logo'))
/**
 * A missing, non-numeric or zero PORT gives 5180. The port is also part of the cache folder's
 * name, so servers on different ports do not share a cache: PORT=6000 uses
 * node_modules/.vite-6000.
 */
const port = Number(process.env.PORT) || 5180

/**
 * A function rather than a list, so that the main config and `earlyBars` each get plugin instances
 * of their own.
 */
const components = () => [vue(), icons({ compiler: 'vue3', customCollections: { brand } })]
const resolve = { alias: { '@': here('src'), '@service': here('service'), '@tests': here('tests') } }

export default defineConfig(({ mode, command }) => ({
  root: here('pages'),
  envDir: here('.'),
  // A phone shell opens the pages from its own package, so all URLs are relative.
  base: './',
  cacheDir: here(`node_modules/.vite-${port}`),
  plugins: [
    ...components(),
    usedStyles(),
    withoutUnusedAxios(),
    pageBundles(),
    earlyBars(() => ({ root: here('pages'), plugins: components(), resolve })),
    localService(),
    requiredSettings(mode, here('.')),
  ],
  resolve,
  define: {
    'import.meta.env.VITE_VERSION': JSON.stringify(packageRecord.version),
    // All our components are written with <script setup>.
    ...(command === 'build' && { __VUE_OPTIONS_API__: 'false' }),
  },
  css: {
    postcss: { plugins: [newerUnits] },
    preprocessorOptions: { scss: { quietDeps: true, silenceDeprecations: ['import'] } },
  },
  build: {
    outDir: here(mode === 'localhost' ? 'dist-localhost' : 'dist'),
    assetsDir: 'bundle',
    target: OLDEST_PHONES,
  },
  server: { port, host: 'localhost', fs: { allow: [here('.')] } },
  preview: { port, host: 'localhost' },
}))
