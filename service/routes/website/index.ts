import * as designs from '../../records/catalogues/designs'
import { contactPersonOf } from '../../records/facts'
import { detailReply, siteReply } from '../../records/replies'
import type { ServiceApp } from '../../app'
import { catalogue, fieldsOf, notFound, ownRecord, refuse } from '../answers'
import { contactPersonRoutes } from './contactPerson'
import { guestBookRoutes } from './guestBook'
import { photoRoutes } from './photos'
import { cartRoutes } from './cart'
import { designRoutes } from './design'
import { sectionRoutes } from './sections'
import { weddingDayRoutes } from './weddingDay'

const extras = ['site_theme', 'guest_book', 'registrylinks'] as const

/** The routes of the couple's website editor. */
export function websiteRoutes(app: ServiceApp): void {
  ownRecord(app, 'site', (couple) => ({ site: siteReply(couple) }))
  ownRecord(app, 'details', (couple) => ({ detail: detailReply(couple) }))
  ownRecord(app, 'assistant', (couple) => ({ assistant: contactPersonOf(couple) }))
  for (const name of extras) ownRecord(app, name, ({ websiteExtras }) => ({ [name]: websiteExtras[name] }))
  // Hidden comments are omitted, even in the editor.
  ownRecord(app, 'bridge_thread', ({ websiteExtras }) => ({
    bridge_thread: websiteExtras.bridge_thread.map((thread) => ({
      ...thread,
      comments: thread.comments.filter(({ visible }) => visible),
    })),
  }))
  for (const [name, list] of Object.entries(designs)) catalogue(app, name, () => ({ [name]: list }))

  app.put('/users/resources/sites/:id/milestone', async (context) => {
    const { site } = context.var.couple.website
    if (context.req.param('id') !== String(site.id)) return notFound(context)
    const milestone = Number((await fieldsOf(context)).milestone)
    if (!(milestone >= 1)) return refuse(context, { milestone: ['The milestone must be at least 1.'] })
    site.milestone = milestone
    return context.json({ data: {} })
  })

  cartRoutes(app)
  designRoutes(app)
  sectionRoutes(app)
  photoRoutes(app)
  weddingDayRoutes(app)
  contactPersonRoutes(app)
  guestBookRoutes(app)
}
