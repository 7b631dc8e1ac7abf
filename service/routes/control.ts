import type { Couples, ResetOptions } from '../couples'
import { createPreparedAnswers, type PreparedAnswer } from '../preparedAnswers'
import { coupleKinds, isCoupleKind } from '../records/profile'
import type { ServiceApp } from '../service'

/** What only a developer's service can do: start again with another couple, prepare answers. */
export function controlRoutes(app: ServiceApp, couples: Couples): void {
  const answers = createPreparedAnswers()

  app.post('/local-service/reset', async (context) => {
    const options = await context.req.json<ResetOptions>().catch((): ResetOptions => ({}))
    if (options.couple !== undefined && !isCoupleKind(options.couple)) {
      return context.json({ message: `couple is one of ${coupleKinds.join(', ')}` }, 422)
    }
    answers.clear()
    couples.reset(options)
    return context.json({ data: { couple: options.couple ?? 'settled' } })
  })

  app.post('/local-service/answers', async (context) => {
    const answer = await context.req.json<Partial<PreparedAnswer>>().catch(() => ({ path: undefined }))
    if (typeof answer.path !== 'string') return context.json({ message: 'path is missing' }, 422)
    answers.prepare({ ...answer, path: answer.path })
    return context.json({ data: {} })
  })

  app.delete('/local-service/answers', (context) => {
    answers.clear()
    return context.json({ data: {} })
  })

  app.use(answers.middleware)
}
