import { defineConfig, mergeConfig } from 'vitest/config'
import viteConfig from './vite.config.ts'

const root = import.meta.dirname

export default defineConfig((env) =>
  mergeConfig(viteConfig({ ...env, mode: 'localhost' }), {
    root,
    test: {
      silent: 'passed-only',
      projects: [
        {
          extends: true,
          test: {
            name: 'unit',
            root,
            environment: 'happy-dom',
            include: ['{src,service,pages,scripts}/**/*.test.ts'],
            setupFiles: ['tests/support/unitSetup.ts'],
            // A screen's first import compiles all that it shows; a busy machine takes its time.
            testTimeout: 40_000,
            restoreMocks: true,
            unstubGlobals: true,
          },
        },
        {
          extends: true,
          test: {
            name: 'journeys',
            root,
            environment: 'node',
            include: ['tests/**/*.test.ts'],
            globalSetup: ['tests/browser/startPages.ts'],
            // Every file drives a browser of its own, and a busy machine takes its time.
            maxWorkers: '50%',
            sequence: { groupOrder: 1 },
            testTimeout: 90_000,
            hookTimeout: 60_000,
          },
        },
      ],
    },
  }),
)
