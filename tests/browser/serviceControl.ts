import type { Page } from 'playwright-core'
import type { MockResponse } from '@service/middleware/mockResponses'

/** Replaces or delays responses of the mock server until the test ends. */
export const mockResponse = (page: Page, response: MockResponse) =>
  page.request.post('/local-service/responses', { data: response })
