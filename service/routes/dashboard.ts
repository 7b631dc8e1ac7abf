import type { Couple } from '../records/couple'
import { attributeValue, setAttribute } from '../records/attributes'
import {
  dashDeals,
  destinations,
  emptyCodeGroups,
  travelDeals,
  travelDealTypes,
} from '../records/catalogues/deals'
import { designReply } from '../records/classic/pageDesign'
import { isAnniversary } from '../records/facts'
import { userReply } from '../records/replies'
import { rsvpLinkOnSite, rsvpPath } from '../records/rsvp'
import type { ServiceApp } from '../app'
import { requireOwnPage } from '../session'
import { catalogue, fieldsOf, ownRecord } from './answers'
import { collectorPath } from './guests/collector'

const SHARED = 'HAS_SHARED_ACTIVITY'

/** Marks "Share" in the checklist as done. */
export const markShared = ({ attributes }: Couple) => setAttribute(attributes, SHARED)

/** Stores what the couple has seen or finished. */
const seenMarks = {
  'set-honeymoon-hub-cta-attribute': 'HAS_SEEN_HONEYMOON_HUB_CTA',
  'set-design-site-attribute': 'HAS_SEEN_DESIGN_SITE',
  'set-download-qr-cta-attribute': 'HAS_SEEN_DOWNLOAD_QR_CTA',
  'set-setup-rsvp-attribute': 'HAS_SEEN_SET_UP_RSVP_CTA',
  'set-finished-checklist-attribute': 'HAS_FINISHED_CHECKLIST',
}

/** The welcome asks where gifts should go. */
const dueMessages = ({ messages, settings: { payment_type } }: Couple) =>
  messages.filter(
    (key) => key !== 'WELCOME' || !(payment_type.online_payment_type || payment_type.pending_payment_type),
  )

export function dashboardRoutes(app: ServiceApp): void {
  app.get('/users/resources/users/:user', (context) => {
    const { couple } = context.var
    const user = userReply(couple)
    return context.json({
      data: {
        user,
        rsvp_url: rsvpPath(couple),
        rsvp_form_link: rsvpLinkOnSite(couple),
        rsvp_collector_url: collectorPath(couple),
        is_anniversary_event: isAnniversary(couple),
      },
    })
  })

  ownRecord(app, 'user_attributes', ({ attributes }) => ({ user_attributes: attributes }))
  ownRecord(app, 'user_images', ({ images }) => ({ user_images: images }))
  ownRecord(app, 'user_messages', (couple) => ({ user_messages: dueMessages(couple) }))
  ownRecord(app, 'premiumsetting', (couple) => ({ premiumsetting: designReply(couple) }))
  catalogue(app, 'dash_deals', () => ({ dash_deals: dashDeals }))
  catalogue(app, 'travel-deals', (_couple, origin) => ({
    travel_hub_deals: travelDeals,
    travelhub_destinations: destinations,
    traveldeals_types: travelDealTypes,
    default_image: `${origin}/_assets/images/deals/coast-default.jpg`,
  }))

  for (const [path, key] of Object.entries(seenMarks)) {
    app.post(`/users/resources/${path}`, (context) => {
      setAttribute(context.var.couple.attributes, key)
      return context.json({ data: {} })
    })
  }

  app.post('/users/resources/messages/dismiss', async (context) => {
    const { couple } = context.var
    const { key } = await fieldsOf(context)
    couple.messages = couple.messages.filter((message) => message !== key)
    return context.json({ data: {} })
  })

  app.post('/users/resources/userlog', async (context) => {
    const { activity } = await fieldsOf(context)
    if (String(activity).startsWith('share')) markShared(context.var.couple)
    return context.json({ data: {} })
  })
  /** E-mails to guests count as sharing, too. */
  app.get('/users/resources/has_shared_activity_updated', requireOwnPage, (context) => {
    const { attributes, guests } = context.var.couple
    const updated = guests.messages.length > 0 && attributeValue(attributes, SHARED) === undefined
    if (updated) setAttribute(attributes, SHARED)
    return context.json({ data: { updated } })
  })

  app.get('/users/dash-deals/get-code/:group', requireOwnPage, (context) => {
    const group = Number(context.req.param('group'))
    const isKnown = dashDeals.some(({ code_group_id }) => code_group_id === group)
    if (!isKnown || emptyCodeGroups.includes(group)) return context.json({ message: 'No codes left' }, 404)
    const { attributes, account } = context.var.couple
    const key = `DEAL_CODES_CLAIMED_${group}`
    const claimed = Number(attributeValue(attributes, key) ?? 0) + 1
    setAttribute(attributes, key, String(claimed))
    return context.json({ data: { code: `WISH-${group}-${account.id}-${claimed}` } })
  })

  app.get('/users/apply-found-links/', (context) => context.json({ data: {} }))
  app.get('/users/runSiteConversionJob', requireOwnPage, (context) => {
    context.var.couple.user.use_site = 1
    return context.json({ data: {} })
  })
}
