import type { Page, Route } from 'playwright-core'

export const SHELL = 'https://localhost'

/** The files of a phone shell. `places` is an external service, which the mock server simulates. */
const isPacked = (path: string) =>
  /^\/(cordova\.js$|[\w-]+\.html$|bundle\/|images\/|local-service\/places)/.test(path)

/**
 * Serves the page from the origin of a phone shell, with the server on another one, where only a token identifies the
 * session. Returns the paths of missing files that the app has requested from its own package.
 */
export async function packIntoShell(page: Page, service: string): Promise<string[]> {
  const missing: string[] = []
  async function unpack(route: Route): Promise<void> {
    const { pathname, search } = new URL(route.request().url())
    if (isPacked(pathname)) {
      return route.fulfill({ response: await route.fetch({ url: service + pathname + search }) })
    }
    missing.push(pathname)
    return route.fulfill({ status: 404 })
  }
  await page.route(`${SHELL}/**`, (route) =>
    unpack(route).catch((error: unknown) => console.debug('The page has left:', error)),
  )
  // Browsers ask for permission before a site may access the local network.
  await page.context().grantPermissions(['local-network-access'], { origin: SHELL })
  const session = { isApp: true, wvHost: `${service}/`, wvHostLegacy: `${service}/` }
  await page.addInitScript((WV) => Object.assign(window, { WV }), session)
  await page.goto(`${SHELL}/index.html`)
  return missing
}
