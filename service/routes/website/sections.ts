import type { SiteModule, SiteModuleContents } from '@/shell/records/site'
import type { Couple } from '../../records/couple'
import { withIds } from '../../records/hotels'
import { changeSectionDraft, sectionReply, sectionsReply } from '../../records/replies'
import type { ServiceApp } from '../../app'
import { fieldsOf, notFound, refuse } from '../answers'

/** The visible sections if only the registry is shown. */
const alwaysShown = ['COVER', 'REGISTRY_ITEMS', 'DONATIONS']

const hotelsOf = (content: object | null) =>
  (content as SiteModuleContents['TRAVEL_AND_ACCOMMODATION'] | null)?.schema ?? []

function hide({ detail }: Couple, section: SiteModule, isHidden: boolean): void {
  section.draft_hidden = isHidden
  if (section.module_key === 'WEDDING_DATE') detail.date_coming_soon = isHidden
}

export function sectionRoutes(app: ServiceApp): void {
  app.get('/users/resources/users/:user/get-modules', (context) =>
    context.json(sectionsReply(context.var.couple)),
  )

  app.put('/users/resources/site-modules/bulk-visibility', async (context) => {
    const { couple } = context.var
    const { visibility, site_id } = await fieldsOf(context)
    if (site_id !== couple.website.site.id)
      return refuse(context, { site_id: ['The site id field is required.'] })
    for (const section of couple.website.modules) {
      if (!alwaysShown.includes(section.module_key)) hide(couple, section, Boolean(visibility))
    }
    return context.json({ data: {} })
  })

  app.put('/users/resources/site-modules/:id', async (context) => {
    const { couple } = context.var
    const section = couple.website.modules.find(({ id }) => id === Number(context.req.param('id')))
    if (!section) return notFound(context)
    const { draft_module_data, draft_hidden } = await fieldsOf(context)
    if (typeof draft_module_data === 'object' && draft_module_data !== null) {
      const before = hotelsOf(section.draft_module_data)
      // The request contains the whole draft, so missing fields are deleted.
      section.draft_module_data = {}
      const hotels = hotelsOf(draft_module_data)
      const numbered = hotels.length > 0 && { schema: withIds(hotels, before) }
      changeSectionDraft(couple, section, { ...draft_module_data, ...numbered })
    }
    if (draft_hidden !== undefined) hide(couple, section, Boolean(draft_hidden))
    return context.json({ data: { site_module: sectionReply(couple, section) } })
  })

  // Sent together with the change of the date section, which sets the flag. Their order does not matter.
  app.post('/users/date-coming-soon', (context) => context.json({ data: {} }))

  app.post('/users/resources/site-modules/reorder', async (context) => {
    const { updated_modules } = await fieldsOf(context)
    const { modules } = context.var.couple.website
    const order = (Array.isArray(updated_modules) ? updated_modules : []) as Partial<SiteModule>[]
    const places = modules.map(({ id }) => Number(order.find((one) => one?.id === id)?.display_order))
    if (places.some(Number.isNaN) || new Set(places).size < modules.length) {
      return refuse(context, { updated_modules: ['Every section needs a place of its own.'] })
    }
    modules.forEach((section, index) => (section.display_order = places[index] ?? section.display_order))
    return context.json({ data: {} })
  })
}
