import { build } from 'vite'

/** The journeys drive the pages as they are built, each file with a server of its own. */
export default async function buildPages() {
  await build({ mode: 'localhost', logLevel: 'error' })
}
