import type { Page } from 'playwright-core'
import type { MockResponse } from '@service/middleware/mockResponses'

/** The session of a page in the phone app, for a request that the test sends itself. */
export const bearerOf = async (page: Page) => ({
  Authorization: `Bearer ${await page.evaluate(() => localStorage.getItem('token'))}`,
})

/** Replaces or delays responses of the mock server until the test ends. */
export const mockResponse = (page: Page, response: MockResponse) =>
  page.request.post('/local-service/responses', { data: response })

/** Holds the page's requests to a URL until the returned function is called. */
export async function holdRequests(page: Page, url: string): Promise<() => void> {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(url, async (route) => {
    await released
    await route.continue()
  })
  return release
}
