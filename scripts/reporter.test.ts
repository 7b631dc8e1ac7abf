/*
 * Hands the reporter one made-up rejection from outside the tests, then reads back the JSON that
 * it writes to a temporary folder.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, vi } from 'vitest'
import { root } from './dependencies.mjs'
import Reporter from './reporter.mjs'

it('names the file and the line of a rejected promise that no test awaited', () => {
  const folder = mkdtempSync(join(tmpdir(), 'wishvale-'))
  vi.stubEnv('TEST_RESULTS', join(folder, 'results.json'))
  const path = join(root, 'tests/sample.test.ts')
  // The first frame lies in node_modules and must be missing from the report. The second supplies
  // the 12 after the path, which becomes the line of the place.
  const stack = `Error: Timeout\n    at wait (${root}/node_modules/browser.js:9:9)\n    at ${path}:12:3`
  new Reporter().onTestRunEnd([], [{ stack, VITEST_TEST_PATH: path, VITEST_TEST_NAME: 'signs in' }])
  expect(JSON.parse(readFileSync(process.env.TEST_RESULTS!, 'utf8'))).toEqual({
    passed: 0,
    failures: [
      `tests/sample.test.ts:12, outside the tests, during or after "signs in"\nError: Timeout\n    at ${path}:12:3`,
    ],
  })
  vi.unstubAllEnvs()
  rmSync(folder, { recursive: true })
})
