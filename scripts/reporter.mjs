import { writeFileSync } from 'node:fs'
import { relative } from 'node:path'
import { root } from './dependencies.mjs'

/** Writes what a test run came to into the file TEST_RESULTS: how many tests passed, and each error by its place. */
export default class {
  onTestRunEnd(files, errorsOutside) {
    const failures = errorsOutside.map((error) => describe('outside the tests', error))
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

const describe = (place, { message, stack = message }) =>
  `${place}\n${stack.split('\n').slice(0, 6).join('\n')}`
