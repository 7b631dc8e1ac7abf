// `npm start`: the app with the mock server on one address.
import { installPackages } from './dependencies.mjs'

installPackages()
const { createBuilder, preview } = await import('vite')

const mode = 'localhost'
console.log('Building the pages …')
const builder = await createBuilder({ mode, logLevel: 'error' })
await builder.buildApp()
const server = await preview({ mode, logLevel: 'error' })

console.log(`
  Wishvale runs at  ${server.resolvedUrls.local[0]}
  Sample couple     ana@example.com  ·  honeymoon

  Stop it with Ctrl+C. PORT=8080 npm start takes another port.
`)
