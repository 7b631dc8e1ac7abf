// `npm run routes`: prints every route that the server needs.
import { join } from 'node:path'
import { runnerImport } from 'vite'

const file = join(import.meta.dirname, '../service/service.ts')
const { module } = await runnerImport(file, { configFile: false, envDir: false, logLevel: 'error' })
const lines = module
  .createService()
  .routes.filter(({ path }) => !path.startsWith('/local-service'))
  .sort((one, other) => one.path.localeCompare(other.path))
  .map(({ method, path }) => `${method.padEnd(7)}${path}`)
// A path registered with several handlers gives the same line more than once. The set prints it
// once and keeps the sorted order.
console.log([...new Set(lines)].join('\n'))
