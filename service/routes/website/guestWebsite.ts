import type { Context, MiddlewareHandler } from 'hono'
import { html } from 'hono/html'
import type { Couples } from '../../couples'
import { wholeSheet } from '../../design/styleSheets'
import type { Couple } from '../../records/couple'
import { namesOf, sitePath } from '../../records/facts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { guestToken, isGuestToken } from '../../session'
import { forbidden } from '../answers'
import { answerLocked, isOwnPage, isUnlocked, websiteLock } from '../pagePassword'
import { page } from '../publicPages'
import { bootData, originOf, sendPage } from '../webForm'
import { classicPage, giftRoutes } from './classicPage'
import { orderRoutes } from './checkout/order'
import { guestPosts, guestReads, only } from './guestReads'
import { handOverRoutes, type FindHost } from './handOver'
import { shopData } from './shopper'

type Visit = Context<ServiceEnv>

/** The start data for guests. */
const publicBootData = [
  ...['user_id', 'user', 'cdn', 'cdnu', 'main_url', 'registrant_names'],
  ...['currency', 'currencycode', 'isUsUsd', 'minimum_amount', 'maximum_amount'],
]

/** The couple can always see the page. Others need the password if there is one. */
const isAdmitted = (context: Visit, host: Couple) =>
  isOwnPage(context, host) || isUnlocked(context, websiteLock(host))

const NOW_LOCKED = 'This page asks for a password now. Please load it again to enter it.'

const notPublished = page(
  'Not Here Yet',
  'This page is not published. Please check the address, or come back soon.',
  'garden-waiting',
  '<a href="/give-a-gift">Find a Registry</a>',
)

/** The data for the top of the website. Gifts and cart change often, so the page loads them itself. */
const shownFirst = ['get-modules', 'details', 'site', 'registrants']

/** The responses to the first requests of the guests' page, which are included in it. */
async function firstReplies(app: ServiceApp, context: Visit, host: Couple) {
  const headers = { 'X-CSRF-TOKEN': guestToken(host), Cookie: context.req.header('Cookie') ?? '' }
  const replies = shownFirst.map(async (name) => {
    const path = `/users/${host.account.id}/${name}`
    const reply = await app.request(originOf(context) + `/users/resources${path}`, { headers })
    return reply.ok ? [[path, await reply.json()]] : []
  })
  return Object.fromEntries((await Promise.all(replies)).flat())
}

async function showWebsite(app: ServiceApp, context: Visit, host: Couple) {
  // Search engines must not list a page that the couple has only sent to somebody.
  if (host.user.hide || !host.user.path) context.header('X-Robots-Tag', 'noindex')
  if (!host.user.use_site) return context.html(classicPage(host, originOf(context)))
  const plain = await context.env.readPage?.('wedding-website')
  if (plain === undefined) return context.notFound()
  const origin = originOf(context)
  const session = {
    ...only(bootData(host, origin), publicBootData),
    ...shopData(context, host),
    wvHost: `${origin}/`,
    preview_status: false,
    recaptcha_site_key: 'local',
    first_replies: await firstReplies(app, context, host),
    jump_to_guestbook: context.req.query('guestbook') !== undefined,
  }
  // Adds the style sheet of the couple's design, so that the first paint has it.
  const design = wholeSheet(host.websiteExtras.site_theme, origin)
  const dressed = plain
    .replace(/<style id="our-registry-theme-css">/, (start) => start + design)
    // Messengers show the title with a shared link, and run no scripts.
    .replace(/<title>[^<]*/, () => String(html`<title>${namesOf(host)}`))
  return sendPage(context, dressed, session, guestToken(host))
}

/** Filters a response for guests; `undefined` if they may not load this path. */
const filterOf = ({ req }: Visit, { account }: Couple) =>
  guestReads.get(req.path.replace(`/users/${account.id}`, '/users/:user'))

/** For routes that are only for guests. */
const requireGuest: MiddlewareHandler<ServiceEnv> = async (context, next) =>
  context.var.isGuest ? next() : forbidden(context)

export function guestWebsiteRoutes(app: ServiceApp, couples: Couples): void {
  const findHost = (isWanted: (couple: Couple) => boolean) =>
    couples.find(({ isClosed }, couple) => !isClosed && isWanted(couple))

  // Requests of guests get the couple of the page as `context.var.couple`.
  app.use(async (context, next) => {
    const token = context.req.header('x-csrf-token')
    if (!isGuestToken(token)) return next()
    const host = findHost((couple) => guestToken(couple) === token)
    if (host && !isAdmitted(context, host)) return context.json({ message: NOW_LOCKED }, 403)
    const isRead = context.req.method === 'GET'
    const filter = host && isRead ? filterOf(context, host) : undefined
    const isListed = filter !== undefined || (!isRead && guestPosts.includes(context.req.path))
    if (!host || !isListed) return forbidden(context)
    context.set('couple', host)
    context.set('isGuest', true)
    await next()
    if (filter && context.res.ok) context.res = Response.json(filter(await context.res.json(), host))
    // Not cached, because after Back the page would show an old cart.
    context.header('Cache-Control', 'no-store')
  })

  for (const path of guestPosts) app.use(path, requireGuest)

  app.on(['GET', 'POST'], ['/site/:name', '/wedding/:name'], async (context) => {
    const name = context.req.param('name')?.toLowerCase()
    const host = findHost(({ user, website }) =>
      [user.path?.toLowerCase(), String(website.site.id)].includes(name),
    )
    if (!host) return context.html(notPublished, 404)
    return isAdmitted(context, host)
      ? showWebsite(app, context, host)
      : answerLocked(context, websiteLock(host))
  })
  // The website is a single page: "/site/anaandben/registry" leads to it.
  app.on('GET', ['/site/:name/:rest{.+}', '/wedding/:name/:rest{.+}'], (context) => {
    const { pathname, search } = new URL(context.req.url)
    return context.redirect(pathname.split('/', 3).join('/') + search)
  })

  const findOpenHost: FindHost = (context, isWanted) =>
    findHost((one) => isWanted(one) && isAdmitted(context, one))
  handOverRoutes(app, findOpenHost)
  orderRoutes(app, findOpenHost)
  giftRoutes(app, findOpenHost)

  app.get('/Registry', (context) => {
    const host = findHost(({ account }) => String(account.id) === context.req.query('id'))
    return host ? context.redirect(sitePath(host)) : context.html(notPublished, 404)
  })
}

/** Short URLs such as "/anaandben". Registered last, because all other pages take precedence. */
export function shortAddressRoutes(app: ServiceApp, couples: Couples): void {
  app.get('/:name', (context, next) => {
    const name = context.req.param('name').toLowerCase()
    return couples.find((_, { user }) => user.path?.toLowerCase() === name)
      ? context.redirect(`/site/${name}`)
      : next()
  })
}
