import { spawn, spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { join } from 'node:path'

export const root = join(import.meta.dirname, '..')

/** Runs a command in the project's folder and shows its output. Returns whether it succeeded. */
export function run(command, ...args) {
  const { status } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  return status === 0
}

/**
 * The same in parallel with other commands. Returns the output instead of showing it, so that the outputs do not mix.
 */
export function runAside(command, ...args) {
  const child = spawn(command, args, { cwd: root, shell: process.platform === 'win32' })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => (output += text))
  child.on('error', (error) => (output += `${error}\n`))
  return new Promise((resolve) => child.on('close', (status) => resolve({ isGood: status === 0, output })))
}

/** Installs the packages if they are missing or older than the lock file. */
export function installPackages() {
  const lock = join(root, 'package-lock.json')
  const installed = join(root, 'node_modules', '.package-lock.json')
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(lock).mtimeMs) return
  console.log('Installing packages …')
  if (!run('npm', 'ci', '--no-audit', '--no-fund', '--loglevel=error')) {
    console.error('The packages could not be installed.')
    process.exit(1)
  }
}
