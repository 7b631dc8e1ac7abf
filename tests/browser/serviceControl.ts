import type { Page } from 'playwright-core'
import type { PreparedAnswer } from '@service/middleware/preparedAnswers'

/** Makes the local service fail, answer late, or answer something else, until the journey ends. */
export const prepareAnswer = (page: Page, answer: PreparedAnswer) =>
  page.request.post('/local-service/answers', { data: answer })
