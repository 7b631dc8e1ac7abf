import { defineConfig, mergeConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'
import viteConfig from './vite.config.ts'

const root = import.meta.dirname

/** Starts with the tests that open all screens, because they take longest. The other files run in parallel. */
class VisitsFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isVisit = ({ moduleId }: TestSpecification) => moduleId.includes('/tests/screens/')
    const sorted = await super.sort(files)
    return [...sorted.filter(isVisit), ...sorted.filter((file) => !isVisit(file))]
  }
}

export default defineConfig((env) =>
  mergeConfig(viteConfig({ ...env, mode: 'localhost' }), {
    root,
    test: {
      silent: 'passed-only',
      sequence: { sequencer: VisitsFirst },
      projects: [
        {
          extends: true,
          test: {
            name: 'unit',
            root,
            environment: 'happy-dom',
            include: ['{src,service,pages,scripts}/**/*.test.ts'],
            setupFiles: ['tests/support/unitSetup.ts'],
            // The first import of a screen compiles everything that it shows, which takes long on a busy machine.
            testTimeout: 120_000,
            hookTimeout: 60_000,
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
            // Every file starts its own browser, which takes long on a busy machine.
            maxWorkers: '50%',
            sequence: { groupOrder: 1 },
            // Each step has a limit of 30 seconds.
            testTimeout: 180_000,
            hookTimeout: 60_000,
            expect: { poll: { timeout: 30_000 } },
          },
        },
      ],
    },
  }),
)
