import type { Context } from 'hono'
import { ANY_AMOUNT } from '../records/money/carts'
import { classicAppData } from '../records/classic/classic'
import type { Couple } from '../records/couple'
import { countryOf, currencyOf, firstNames, phoneText } from '../records/facts'
import { memeData } from '../records/catalogues/memes'
import { currencies, canUsePayPal, supportedCountries } from '../records/money/money'
import { phoneForCodes } from '../records/twoFactor'
import type { ServiceApp, ServiceEnv } from '../app'
import { pageHeaders, PHONE_SHELLS } from '../pageHeaders'
import {
  CHALLENGE,
  isGuestToken,
  isSignedIn,
  nextPage,
  pageToken,
  requireSignIn,
  wantsJson,
} from '../session'

/** The session data before the log-in code was accepted: only where the code was sent. */
const challengeData = (couple: Couple) => ({
  mfa_method: couple.user.mfa_method,
  user_email: couple.account.email,
  user_phone: phoneText(phoneForCodes(couple)),
})

/** The start data of the registry app. */
export function bootData(couple: Couple, origin: string) {
  const { account, user, settings, website } = couple
  const { code: currencycode, symbol } = currencyOf(couple)
  const countrycode = countryOf(couple)
  const { online_payment_type, pending_payment_type } = settings.payment_type
  const isUsUsd = countrycode === 'US' && currencycode === 'USD'
  const home = supportedCountries.find(({ countryid }) => countryid === countrycode)
  const hasChoice = canUsePayPal(countrycode, currencycode) || home?.stripe_currency === currencycode
  return {
    user_id: account.id,
    // Outside the US, couples have to choose a payment option before they can receive gifts.
    needs_setup: !isUsUsd && hasChoice && !online_payment_type && !pending_payment_type,
    cdn: origin,
    cdnu: origin,
    main_url: origin,
    user: { id: account.id, rid: user.rid, payment_type: { online_payment_type } },
    username: account.email,
    user_email: account.email,
    user_phone: phoneText(phoneForCodes(couple)),
    registrant_names: firstNames(couple),
    currency: symbol,
    isUsUsd,
    balance: isUsUsd,
    wv_gives_for_gc_redeem_flag: true,
    ...ANY_AMOUNT,
    mfa_method: user.mfa_method,
    stripe_api_key: 'local',
    preview_status: true,
    rsvp_popup_new_flag: couple.profile.progress !== 'settled',
    siteProtected: website.password !== null,
    countrycode,
    currencycode,
    currencies,
    countriessupported: supportedCountries,
    ...memeData(origin),
    config: { main_url: origin },
  }
}

export const originOf = (context: Context<ServiceEnv>) => new URL(context.req.url).origin

function sessionData(context: Context<ServiceEnv>) {
  const { couple, session } = context.var
  return session?.awaitedCode ? challengeData(couple) : bootData(couple, originOf(context))
}

/** Converts data to JSON for a script element. Escapes everything that could end the element. */
const scriptValue = (value: unknown) =>
  JSON.stringify(value).replace(
    /[<>&\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )

/** The web site's version of the app's pages: with the session data, without the phone's bridge, at any path. */
function toWebForm(html: string, session: object, { csrfToken, nonce }: Record<string, string>): string {
  const start = `<meta name="csrf-token" content="${csrfToken}" />
    <script nonce="${nonce}">window.WV = ${scriptValue({ isApp: false, ...session })}</script>`
  return html
    .replace(/<script\s+src="(\.\/)?cordova\.js"><\/script>/, '')
    .replace(/(<(?:script|link)\b[^>]*?\s(?:src|href)=")(?:\.\/)?(?![a-z][a-z\d+.-]*:|[/#])/gi, '$1/')
    .replace(/<head[^>]*>/, (head) => `${head}\n    ${start}`)
}

/** Sends an HTML page with its session data and the security headers. */
export function sendPage(context: Context<ServiceEnv>, html: string, session: object, csrfToken: string) {
  const nonce = crypto.randomUUID()
  const headers = pageHeaders(nonce, isGuestToken(csrfToken) ? PHONE_SHELLS : undefined)
  return context.html(toWebForm(html, session, { csrfToken, nonce }), 200, headers)
}

/** An HTML page of the web site, with the session data and `more`. */
export async function webPage(context: Context<ServiceEnv>, name: string, more: object = {}) {
  const html = await context.env.readPage?.(name)
  if (html === undefined) return context.notFound()
  const hasSession = isSignedIn(context)
  const session = { wvHost: `${originOf(context)}/`, ...(hasSession && sessionData(context)), ...more }
  return sendPage(context, html, session, pageToken(context))
}

const toCodePage = (context: Context<ServiceEnv>) =>
  context.redirect(`/our-registry${CHALLENGE}?${nextPage(context)}`)

export function webFormRoutes(app: ServiceApp): void {
  // Without the query, "/" is the start page of the phone app.
  app.get('/', (context, next) => (context.req.query('signin') ? webPage(context, 'index') : next()))

  app.get('/our-registry/*', requireSignIn, async (context) => {
    const { path } = context.req
    const picture = /\/images\/.*$/.exec(path)?.[0]
    if (picture) return context.redirect(picture)
    const isPending = context.var.session?.awaitedCode
    if (wantsJson(context)) {
      return context.json({
        data: isPending ? { tfa_required: true, redirect_to: CHALLENGE } : sessionData(context),
      })
    }
    if (isPending && !path.endsWith(CHALLENGE)) return toCodePage(context)
    return webPage(context, 'registry-app')
  })

  app.get(CHALLENGE, requireSignIn, (context) =>
    wantsJson(context)
      ? context.json({ data: sessionData(context) })
      : context.redirect(`/our-registry${CHALLENGE}`),
  )

  app.get('/OurRegistry', requireSignIn, (context) => {
    if (context.var.session?.awaitedCode) return toCodePage(context)
    const screen = context.req.query('screenhash')
    if (screen) return context.redirect(`/OurRegistry#${encodeURI(screen)}`)
    return webPage(context, 'classic-pages', classicAppData(context.var.couple, originOf(context)))
  })

  app.get('/payment-setup', requireSignIn, (context) =>
    webPage(context, 'payment-setup', { data: sessionData(context) }),
  )
}
