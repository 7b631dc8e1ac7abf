/*
 * Builds the whole mock service: one Hono app over one set of sample couples in memory. A request
 * first passes the size limit, then gets its session and couple, and then meets the open routes,
 * the guards and the guarded routes. Hono runs matching handlers in the order of registration, so
 * the order of the calls below decides what is protected. The returned object gives tests and the
 * host the app's `fetch` along with direct access to sessions and to the main couple.
 */
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { trimTrailingSlash } from 'hono/trailing-slash'
import type { ServiceApp, ServiceEnv } from './app'
import { createCouples } from './couples'
import { fontRoutes } from './design/pageFonts'
import { accountSettingsRoutes } from './routes/account/accountSettings'
import { MAX_UPLOAD_BYTES } from './pictures/uploads'
import { notFound } from './routes/answers'
import { bridgeRoutes } from './routes/bridge'
import { classicRoutes, requireClassicSession } from './routes/classic/classic'
import { classicItemRoutes } from './routes/classic/items'
import { classicDesignRoutes } from './routes/classic/classicDesign'
import { classicGiftRoutes } from './routes/classic/classicGifts'
import { classicContentRoutes } from './routes/classic/content'
import { outsidePhotoRoutes } from './routes/classic/outsidePhotos'
import { classicPhotoRoutes } from './routes/classic/photos'
import { classicSetupRoutes } from './routes/classic/classicSetup'
import { contactImportRoutes } from './routes/classic/contactImport'
import { classicMessageRoutes } from './routes/classic/messages'
import { pageAddressRoutes } from './routes/classic/publishing'
import { socialPictureRoutes } from './routes/classic/socialPictures'
import { updateRoutes } from './routes/classic/updates'
import { itemPictureRoutes } from './routes/classic/itemPictures'
import { keyedPageRoutes } from './routes/classic/keyedPages'
import { confirmationRoutes } from './routes/account/confirmation'
import { contactInfoRoutes } from './routes/account/contactInfo'
import { contactRoutes } from './routes/contacts'
import { controlRoutes } from './routes/control'
import { dashboardRoutes } from './routes/dashboard'
import { giftRoutes } from './routes/gifts'
import { guestRoutes } from './routes/guests'
import { collectorPageRoutes } from './routes/guests/collector'
import { rsvpPageRoutes } from './routes/guests/rsvpPage'
import { paymentRoutes, paymentServiceRoutes } from './routes/payments'
import { classicPaymentRoutes } from './routes/payments/classicSettings'
import { paymentPictureRoutes } from './routes/payments/paymentPictures'
import { paymentSetupRoutes } from './routes/payments/paymentSetup'
import { payoutControlRoutes, payoutRoutes } from './routes/payments/payouts'
import { pictureRoutes } from './routes/pictures'
import { placeRoutes } from './routes/places'
import { printCardRoutes } from './routes/website/printCards'
import { publicPageRoutes } from './routes/publicPages'
import { qrCodeRoutes } from './routes/website/qrCodes'
import { registryRoutes } from './routes/registry'
import { sessionRoutes } from './routes/account/session'
import { settingsRoutes } from './routes/settings'
import { signupRoutes } from './routes/account/signup'
import { challengeRoutes, twoFactorRoutes } from './routes/account/twoFactor'
import { webFormRoutes } from './routes/webForm'
import { websiteRoutes } from './routes/website'
import { designFileRoutes } from './routes/website/design'
import { filmRoutes } from './routes/website/film'
import { guestWebsiteRoutes, shortAddressRoutes } from './routes/website/guestWebsite'
import { hotelLogoRoutes } from './routes/website/hotelLogos'
import { publishingRoutes } from './routes/website/publishing'
import { storeLogoRoutes } from './routes/website/storeLogos'
import { runEachSendKeyOnce } from './middleware/sendKeys'
import { requireOwnRecord, requireSession, sentToken } from './session'

/** Marks requests without a route, which Vite then handles. */
export const UNHANDLED = 'x-wv-unhandled'

export { CUT_OFF } from './middleware/mockResponses'

/**
 * Pages and JSON may contain the couple's data. Pictures, fonts and replies without a content type
 * do not count, so the browser may still cache them.
 */
const isPersonal = ({ headers }: Response) => /html|json/.test(headers.get('content-type') ?? '')

/** The mock server, with a few sample couples in memory. */
export function createService() {
  const couples = createCouples()
  const app: ServiceApp = new Hono<ServiceEnv>()
  // Registered first, so a body that is too large is refused before a route reads it.
  app.use(
    bodyLimit({
      // The largest picture, and the form around it.
      maxSize: MAX_UPLOAD_BYTES + 1024 * 1024,
      onError: (context) => context.json({ message: 'The file is too large.' }, 413),
    }),
  )
  // Guests also type or get links with a slash at their end.
  for (const path of ['/:name/', '/site/*', '/wedding/*', '/rsvp/*', '/contact-info/*'])
    app.use(path, trimTrailingSlash({ alwaysRedirect: true }))
  // Has to stand before all routes, since their handlers read `session` and `couple` from the
  // context.
  app.use(async (context, next) => {
    const session = couples.sessions.find(sentToken(context))
    context.set('sessions', couples.sessions)
    context.set('session', session)
    // Without a session, the control routes under /local-service/ apply to Ana and Ben.
    const visitor = context.req.path.startsWith('/local-service/') ? couples.main : couples.nobody
    context.set('couple', couples.find(({ id }) => id === session?.userId) ?? visitor)
    // The header can be decided only after the handler has run, because it depends on the content
    // type of the reply. `session` is the one found before, so the reply to a sign-out is covered
    // as well.
    await next()
    // After a sign-out, the browser's Back button must not show personal data from its cache.
    if (session && isPersonal(context.res)) context.header('Cache-Control', 'no-store')
  })
  // Routes registered from here to the guards can answer before those run, even if their path
  // starts with `/users/`. A route that needs a session belongs below, unless it checks for one
  // itself.
  payoutControlRoutes(app)
  controlRoutes(app, couples)
  challengeRoutes(app)
  signupRoutes(app, couples)
  collectorPageRoutes(app, couples)
  bridgeRoutes(app)
  hotelLogoRoutes(app)
  storeLogoRoutes(app)
  designFileRoutes(app)
  printCardRoutes(app, couples)
  paymentPictureRoutes(app)
  pictureRoutes(app, couples)
  placeRoutes(app)
  fontRoutes(app)
  guestWebsiteRoutes(app, couples)
  publishingRoutes(app)
  filmRoutes(app)
  publicPageRoutes(app)
  paymentServiceRoutes(app, couples)
  sessionRoutes(app, couples)
  keyedPageRoutes(app, couples)
  webFormRoutes(app)
  qrCodeRoutes(app, couples)
  rsvpPageRoutes(app, couples)

  // These guards cover only what is registered after them and lies under their patterns. An
  // address such as `/our-registry` is outside, so it needs a check of its own.
  app.use('/users/*', requireSession)
  // Comes after the check for a session, so a visitor gets 401, while a signed-in couple asking
  // for another's record gets 404.
  app.use('/users/resources/users/:user/*', requireOwnRecord)
  app.use('/SendInfo/*', requireClassicSession)
  app.use('/BridgeSubmit/*', requireSession)
  // Must follow the guards. A request refused by them then leaves no stored reply for its key, and
  // a session that has ended gets 401 instead of a repeated reply.
  app.use(runEachSendKeyOnce())
  dashboardRoutes(app)
  registryRoutes(app)
  websiteRoutes(app)
  settingsRoutes(app)
  accountSettingsRoutes(app)
  contactInfoRoutes(app, couples)
  confirmationRoutes(app)
  twoFactorRoutes(app)
  paymentSetupRoutes(app)
  paymentRoutes(app)
  giftRoutes(app)
  payoutRoutes(app)
  guestRoutes(app)
  contactRoutes(app)
  classicRoutes(app)
  classicDesignRoutes(app)
  itemPictureRoutes(app)
  classicItemRoutes(app)
  classicGiftRoutes(app)
  classicPaymentRoutes(app)
  classicContentRoutes(app)
  classicPhotoRoutes(app)
  outsidePhotoRoutes(app)
  classicSetupRoutes(app, couples)
  pageAddressRoutes(app, couples)
  contactImportRoutes(app)
  updateRoutes(app)
  classicMessageRoutes(app)
  socialPictureRoutes(app)
  shortAddressRoutes(app, couples)
  // Ends the search for anything under `/users/`, so an unknown address there does not get the
  // mark that hands it on to Vite. It has to come after all routes with that prefix.
  app.all('/users/*', notFound)
  // Hono also calls this handler when a route returns `context.notFound()`, so such a reply
  // carries the mark too.
  app.notFound((context) => context.body(null, 404, { [UNHANDLED]: '1' }))

  // `routes` leaves out the method `ALL`, which Hono gives to entries made with `app.use` and
  // `app.all`, so only real endpoints remain. The default id for `signIn` is worked out at each
  // call.
  return {
    fetch: async (request: Request, env: ServiceEnv['Bindings'] = {}) => app.fetch(request, env),
    /** All routes, for the test that private ones need a session. */
    routes: app.routes.filter(({ method }) => method !== 'ALL'),
    reset: couples.reset,
    /** Starts a session of a couple, by default of the one below. */
    signIn: (id = couples.main.account.id) => couples.sessions.start(id),
    /** The couple that signs in as ana@example.com. */
    get couple() {
      // Read anew at each access, so a caller sees the couple that is the main one at that moment.
      return couples.main
    },
  }
}
