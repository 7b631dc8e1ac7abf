import { writeFileSync } from 'node:fs'
import { relative } from 'node:path'
import { root } from './dependencies.mjs'

/** Writes the results of a test run into the file TEST_RESULTS: how many tests passed, and where each error comes from. */
export default class {
  onTestRunEnd(files, errorsOutside) {
    const failures = errorsOutside.map((error) => describe(placeOutside(error), error))
    let passed = 0
    for (const file of files) {
      const path = relative(root, file.moduleId)
      passed += [...file.children.allTests('passed')].length
      const failed = [...file.children.allTests('failed')]
      const groups = [file, ...file.children.allSuites()]
      failures.push(
        ...failed.map((test) => describe(`${path} > ${test.fullName}`, test.result().errors[0])),
        ...groups.flatMap((group) => group.errors().map((error) => describe(path, error))),
      )
    }
    writeFileSync(process.env.TEST_RESULTS, JSON.stringify({ passed, failures }))
  }
}

const isFrame = (line) => /^\s+at /.test(line)
const isOurs = (line) => isFrame(line) && line.includes(root) && !line.includes('node_modules')

/** The message, and the lines of the project that led to the error. */
function describe(place, { message, stack = message }) {
  const lines = stack.split('\n')
  const frames = lines.some(isOurs) ? lines.filter(isOurs) : lines.filter(isFrame)
  return [place, ...lines.filter((line) => !isFrame(line)).slice(0, 6), ...frames.slice(0, 5)].join('\n')
}

/**
 * An error outside the tests, such as a rejected promise that no test awaited. The test runner adds the file, and the
 * test that ran or had run last.
 */
function placeOutside({ VITEST_TEST_PATH: path, VITEST_TEST_NAME: test, stack = '' }) {
  if (!path) return 'outside the tests'
  const line = stack.split(`${path}:`)[1]?.split(':')[0]
  const place = relative(root, path) + (line ? `:${line}` : '')
  return `${place}, outside the tests${test ? `, during or after "${test}"` : ''}`
}
