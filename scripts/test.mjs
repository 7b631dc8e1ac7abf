// `npm test`: every check of the project, then one line with the sum.
import { existsSync, mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { installChromium } from './chromium.mjs'
import { installPackages, run, runAside } from './dependencies.mjs'

const results = mkdtempSync(join(tmpdir(), 'wishvale-'))
let passed = 0
let failed = 0

/** Runs the commands side by side and reports them in their order. */
async function check(commands) {
  const runs = Object.entries(commands).map(([title, command]) => [title, runAside('npx', ...command)])
  for (const [title, running] of runs) {
    console.log(`\n— ${title}`)
    const { isGood, output } = await running
    process.stdout.write(output)
    if (isGood) passed++
    else failed++
  }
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
await check({
  Types: ['vue-tsc', '--noEmit'],
  Lint: ['eslint', '.'],
  Format: ['prettier', '--check', '--log-level', 'warn', '.'],
})
tests('Unit tests', 'unit')
await check({ Build: ['vite', 'build', '--logLevel', 'error'] })
tests('Journeys', 'journeys')

console.log(`\n${passed} passed, ${failed} failed`)
process.exit(failed === 0 ? 0 : 1)
