import type { IssueFact } from '@/shell/records/payments'
import type { Couples, ResetOptions } from '../couples'
import { createMockResponses, type MockResponse } from '../middleware/mockResponses'
import { daysAgo } from '../records/moments'
import { coupleKinds, isCoupleKind } from '../records/profile'
import { setUpTwoFactor } from '../records/twoFactor'
import type { ServiceApp } from '../app'
import { fieldsOf } from './answers'

interface IssueSetup {
  /** A payment type's key, such as "STRIPE". */
  type: string
  fact?: IssueFact
  blocks?: string
}

/** Routes for development and tests only. They reset the data, set up situations and replace responses. */
export function controlRoutes(app: ServiceApp, couples: Couples): void {
  const responses = createMockResponses()

  app.post('/local-service/reset', async (context) => {
    const options = await context.req.json<ResetOptions>().catch((): ResetOptions => ({}))
    if (options.couple !== undefined && !isCoupleKind(options.couple)) {
      return context.json({ message: `couple is one of ${coupleKinds.join(', ')}` }, 422)
    }
    responses.clear()
    couples.reset(options)
    return context.json({ data: { couple: options.couple ?? 'settled' } })
  })

  app.post('/local-service/payment-issue', async (context) => {
    const { type, fact, blocks = 'PAYMENTS' } = await context.req.json<IssueSetup>()
    const data = fact ? { [fact]: true } : {}
    const issue = { payment_type: type.toLowerCase(), status: 'CURRENT', affected_action: blocks, data }
    context.var.couple.settings.payment_issues.push(issue)
    return context.json({ data: { issue } })
  })

  app.post('/local-service/email', async (context) => {
    const { verified } = await fieldsOf(context)
    context.var.couple.user.email_verified_at = verified ? daysAgo(0) : null
    return context.json({ data: {} })
  })

  app.post('/local-service/two-factor', async (context) => {
    setUpTwoFactor(context.var.couple, await fieldsOf(context))
    return context.json({ data: {} })
  })

  app.post('/local-service/responses', async (context) => {
    const response = await context.req.json<Partial<MockResponse>>().catch(() => ({ path: undefined }))
    if (typeof response.path !== 'string') return context.json({ message: 'path is missing' }, 422)
    responses.add({ ...response, path: response.path })
    return context.json({ data: {} })
  })

  app.delete('/local-service/responses', (context) => {
    responses.clear()
    return context.json({ data: {} })
  })

  app.use(responses.middleware)
}
