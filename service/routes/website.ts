import * as designs from '../records/designs'
import { changeSectionDraft, detailReply, sectionReply, sectionsReply, siteReply } from '../records/replies'
import type { ServiceApp } from '../service'
import { catalogue, fieldsOf, ownRecord, refuse } from './answers'

/** What stays on the page of a couple that shows the registry only. */
const alwaysShown = ['COVER', 'REGISTRY_ITEMS', 'DONATIONS']

const extras = ['site_theme', 'assistant', 'bridge_thread', 'guest_book', 'registrylinks', 'cart'] as const

export function websiteRoutes(app: ServiceApp): void {
  ownRecord(app, 'site', (couple) => ({ site: siteReply(couple) }))
  ownRecord(app, 'details', (couple) => ({ detail: detailReply(couple) }))
  for (const name of extras) ownRecord(app, name, ({ websiteExtras }) => ({ [name]: websiteExtras[name] }))
  for (const [name, list] of Object.entries(designs)) catalogue(app, name, () => ({ [name]: list }))

  app.put('/users/resources/sites/:id/milestone', async (context) => {
    const milestone = Number((await fieldsOf(context)).milestone)
    if (!(milestone >= 1)) return refuse(context, { milestone: ['The milestone must be at least 1.'] })
    context.var.couple.website.site.milestone = milestone
    return context.json({ data: {} })
  })

  app.get('/users/resources/users/:user/get-modules', (context) =>
    context.json(sectionsReply(context.var.couple)),
  )

  app.put('/users/resources/site-modules/bulk-visibility', async (context) => {
    const { website } = context.var.couple
    const { visibility, site_id } = await fieldsOf(context)
    if (site_id !== website.site.id) return refuse(context, { site_id: ['The site id field is required.'] })
    for (const section of website.modules) {
      if (!alwaysShown.includes(section.module_key)) section.draft_hidden = Boolean(visibility)
    }
    return context.json({ data: {} })
  })

  app.put('/users/resources/site-modules/:id', async (context) => {
    const section = context.var.couple.website.modules.find(
      ({ id }) => id === Number(context.req.param('id')),
    )
    if (!section) return context.json({ message: 'Not Found' }, 404)
    const { draft_module_data, draft_hidden } = await fieldsOf(context)
    if (typeof draft_module_data === 'object' && draft_module_data !== null) {
      changeSectionDraft(context.var.couple, section, draft_module_data)
    }
    if (draft_hidden !== undefined) section.draft_hidden = Boolean(draft_hidden)
    section.updated_at = new Date().toISOString()
    return context.json({ data: { site_module: sectionReply(context.var.couple, section) } })
  })

  app.post('/users/resources/site-modules/reorder', async (context) => {
    const { updated_modules } = await fieldsOf(context)
    if (!Array.isArray(updated_modules))
      return refuse(context, { updated_modules: ['The order is missing.'] })
    const orders = new Map((updated_modules as { id: number; display_order: number }[]).map((one) => [one.id, one.display_order])) // prettier-ignore
    for (const section of context.var.couple.website.modules) {
      section.display_order = orders.get(section.id) ?? section.display_order
    }
    return context.json({ data: {} })
  })
}
