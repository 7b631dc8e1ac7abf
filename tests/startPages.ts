import { build } from 'vite'

/** The journeys drive the pages as couples get them; each file has a server of its own. */
export default async function buildPages() {
  const environment = process.env.NODE_ENV
  // The test runner's own value would build the libraries with all their development checks.
  process.env.NODE_ENV = 'production'
  await build({ mode: 'localhost', logLevel: 'error' })
  process.env.NODE_ENV = environment
}
