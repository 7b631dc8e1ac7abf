// `npm test`: every check of the project, then each failure once more and the sum.
import { existsSync, mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { installChromium } from './chromium.mjs'
import { installPackages, run, runAside } from './dependencies.mjs'

const results = mkdtempSync(join(tmpdir(), 'wishvale-'))
let passed = 0
const failures = []

/** Runs the commands in parallel and reports them in their order. */
async function check(commands) {
  const runs = Object.entries(commands).map(([title, command]) => [title, runAside('npx', ...command)])
  for (const [title, running] of runs) {
    console.log(`\n— ${title}`)
    const { isGood, output } = await running
    process.stdout.write(output)
    if (isGood) passed++
    else failures.push(title)
  }
}

/** A run without results, or with an error status although no test failed, counts as one failure. */
function tests(title, project) {
  console.log(`\n— ${title}`)
  process.env.TEST_RESULTS = join(results, `${project}.json`)
  const reporters = ['--reporter=default', '--reporter=./scripts/reporter.mjs']
  const isGood = run('npx', 'vitest', 'run', '--project', project, ...reporters)
  const hasEnded = existsSync(process.env.TEST_RESULTS)
  const result = hasEnded
    ? JSON.parse(readFileSync(process.env.TEST_RESULTS, 'utf8'))
    : { passed: 0, failures: [] }
  passed += result.passed
  failures.push(...result.failures)
  if (!isGood && result.failures.length === 0) failures.push(`${title}: the run ended badly`)
}

installPackages()
await installChromium()
await check({
  Types: ['vue-tsc', '--noEmit'],
  Lint: ['eslint', '.'],
  Format: ['prettier', '--check', '--log-level', 'warn', '.'],
})
tests('Unit tests', 'unit')
await check({ Build: ['vite', 'build', '--logLevel', 'error'] })
tests('Journeys', 'journeys')

for (const failure of failures) console.log(`\nFailed: ${failure}`)
console.log(`\n${passed} passed, ${failures.length} failed`)
process.exit(failures.length === 0 ? 0 : 1)
