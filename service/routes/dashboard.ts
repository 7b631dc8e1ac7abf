import { setAttribute } from '../records/attributes'
import { dashDeals, destinations, emptyCodeGroups, travelDeals, travelDealTypes } from '../records/deals'
import type { ServiceApp } from '../service'
import { catalogue, fieldsOf, ownRecord } from './answers'

/** Calls to action that never come back once they were followed. */
const seenMarks = {
  'set-honeymoon-hub-cta-attribute': 'HAS_SEEN_HONEYMOON_HUB_CTA',
  'set-design-site-attribute': 'HAS_SEEN_DESIGN_SITE',
  'set-download-qr-cta-attribute': 'HAS_SEEN_DOWNLOAD_QR_CTA',
  'set-setup-rsvp-attribute': 'HAS_SEEN_SET_UP_RSVP_CTA',
}

export function dashboardRoutes(app: ServiceApp): void {
  app.get('/users/resources/users/:user', (context) => {
    const { user, website } = context.var.couple
    const { origin } = new URL(context.req.url)
    const guestPage = (name: string) => (user.path ? `${origin}/${name}/${user.path}` : null)
    return context.json({
      data: {
        user,
        rsvp_url: guestPage('rsvp'),
        rsvp_form_link: guestPage('rsvp'),
        rsvp_collector_url: guestPage('contact-info'),
        is_anniversary_event: website.site.life_event === 'ANNIVERSARY',
      },
    })
  })

  ownRecord(app, 'user_attributes', ({ attributes }) => ({ user_attributes: attributes }))
  ownRecord(app, 'user_images', ({ images }) => ({ user_images: images }))
  ownRecord(app, 'user_messages', ({ messages }) => ({ user_messages: messages }))
  ownRecord(app, 'premiumsetting', ({ design }) => ({ premiumsetting: design }))
  catalogue(app, 'dash_deals', () => ({ dash_deals: dashDeals }))
  catalogue(app, 'travel-deals', () => ({
    travel_hub_deals: travelDeals,
    travelhub_destinations: destinations,
    traveldeals_types: travelDealTypes,
    default_image: '/_assets/images/deals/coast-default.jpg',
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
    if (String(activity).startsWith('share'))
      setAttribute(context.var.couple.attributes, 'HAS_SHARED_ACTIVITY')
    return context.json({ data: {} })
  })
  app.get('/users/resources/has_shared_activity_updated', (context) =>
    context.json({ data: { updated: false } }),
  )

  app.get('/users/dash-deals/get-code/:group', (context) => {
    const group = Number(context.req.param('group'))
    const isKnown = dashDeals.some(({ code_group_id }) => code_group_id === group)
    if (!isKnown || emptyCodeGroups.includes(group)) return context.json({ message: 'No codes left' }, 404)
    return context.json({ data: { code: `WISH-${group}-${context.var.couple.account.id}` } })
  })

  app.post('/users/settings/contact-info/resend-email-verification', (context) => context.json({ data: {} }))
  app.get('/users/apply-found-links/', (context) => context.json({ data: {} }))
  app.get('/users/runSiteConversionJob', (context) => {
    context.var.couple.user.use_site = 1
    return context.json({ data: {} })
  })
}
