// `npm test`: every check of the project, then one line with the sum.
import { existsSync, mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { installChromium } from './chromium.mjs'
import { installPackages, run } from './dependencies.mjs'

const results = mkdtempSync(join(tmpdir(), 'wishvale-'))
let passed = 0
let failed = 0

function check(title, ...command) {
  console.log(`\n— ${title}`)
  if (run(...command)) passed++
  else failed++
}

/** A run that ends without a report, or badly although no test failed, counts as one failure. */
function tests(title, project) {
  console.log(`\n— ${title}`)
  const file = join(results, `${project}.json`)
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${file}`]
  const isGood = run('npx', 'vitest', 'run', '--project', project, ...reporters)
  const report = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined
  passed += report?.numPassedTests ?? 0
  failed += report?.numFailedTests || (isGood ? 0 : 1)
}

installPackages()
await installChromium()
check('Types', 'npx', 'vue-tsc', '--noEmit')
check('Lint', 'npx', 'eslint', '.')
check('Format', 'npx', 'prettier', '--check', '--log-level', 'warn', '.')
tests('Unit tests', 'unit')
check('Build', 'npx', 'vite', 'build', '--logLevel', 'error')
tests('Journeys', 'journeys')

console.log(`\n${passed} passed, ${failed} failed`)
process.exit(failed === 0 ? 0 : 1)
