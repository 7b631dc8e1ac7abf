import type { Page, Route } from 'playwright-core'

export const SHELL = 'https://localhost'

/** What a phone shell packs; `places` is an outside service, which the local one plays. */
const isPacked = (path: string) =>
  /^\/(cordova\.js$|[\w-]+\.html$|bundle\/|images\/|local-service\/places)/.test(path)

/**
 * Has the page come from the origin of a phone shell, with the service on another one: only a token carries the
 * session from there. Gives the paths that the app asked its own package for in vain.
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
  // The browser asks before a site may reach this machine.
  await page.context().grantPermissions(['local-network-access'], { origin: SHELL })
  const hosts = { wvHost: `${service}/`, wvHostLegacy: `${service}/` }
  await page.addInitScript((session) => Object.assign(window, { WV: session }), hosts)
  await page.goto(`${SHELL}/index.html`)
  return missing
}
