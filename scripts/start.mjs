// `npm start`: the app with its local service on one address.
import { installPackages } from './dependencies.mjs'

installPackages()
const { build, preview } = await import('vite')

const mode = 'localhost'
console.log('Building the pages …')
await build({ mode, logLevel: 'error' })
const server = await preview({ mode, logLevel: 'error' })

console.log(`
  Wishvale runs at  ${server.resolvedUrls.local[0]}
  Sample couple     ana@example.com  ·  honeymoon

  Stop it with Ctrl+C. PORT=8080 npm start takes another port.
`)
