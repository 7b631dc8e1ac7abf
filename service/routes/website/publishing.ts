import type { Couple } from '../../records/couple'
import type { ServiceApp } from '../../app'
import { fieldsOf } from '../answers'

const DRAFT = 'draft_'

const draftsIn = (record: object) => Object.entries(record).filter(([field]) => field.startsWith(DRAFT))
const recordsOf = ({ detail, website }: Couple) => [detail, ...website.modules]
const draftsOf = (couple: Couple) => JSON.stringify(recordsOf(couple).map(draftsIn))

function publish(couple: Couple): void {
  for (const record of recordsOf(couple)) {
    for (const [field, value] of draftsIn(record)) {
      Object.assign(record, { [field.slice(DRAFT.length)]: structuredClone(value) })
    }
  }
}

/** No screen has a Publish button, so drafts are published after every request, unless tests prevent it. */
export function publishingRoutes(app: ServiceApp): void {
  app.use('/users/*', async (context, next) => {
    const { couple } = context.var
    if (context.req.method === 'GET') return next()
    const before = draftsOf(couple)
    await next()
    if (!couple.website.holdsDrafts && draftsOf(couple) !== before) publish(couple)
  })

  app.post('/local-service/drafts', async (context) => {
    const { couple } = context.var
    couple.website.holdsDrafts = Boolean((await fieldsOf(context)).hold)
    if (!couple.website.holdsDrafts) publish(couple)
    return context.json({ data: {} })
  })
}
