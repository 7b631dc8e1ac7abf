import type { Page } from 'playwright-core'
import type { ResetOptions } from '@service/couples'
import type { PreparedAnswer } from '@service/preparedAnswers'

/** Starts the page's local service again; another kind of couple then signs in as ana@example.com. */
export const resetService = (page: Page, options: ResetOptions = {}) =>
  page.request.post('/local-service/reset', { data: options })

/** Makes the local service fail, answer late, or answer something else, until the journey ends. */
export const prepareAnswer = (page: Page, answer: PreparedAnswer) =>
  page.request.post('/local-service/answers', { data: answer })
