/*
 * Tests how sessions begin, what they may do and how they end. `openBrowser` wraps one service; a
 * test logs in once or several times and passes the returned headers along, so two sessions of the
 * same couple can be compared side by side. No cookies are kept between requests, so a request
 * without those headers is that of a guest.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { createService } from './service'

const ORIGIN = 'http://wishvale.test'

/** A browser, or the phone app if it keeps no cookies. */
function openBrowser(service = createService()) {
  // A body makes the request a POST, even an empty object; without one it is a GET. Headers given
  // by the caller replace the defaults.
  async function ask(path: string, body?: object, headers: Record<string, string> = {}) {
    const content = body && JSON.stringify(body)
    const request = new Request(ORIGIN + path, { method: body ? 'POST' : 'GET', body: content })
    const all = { Accept: 'application/json', 'Content-Type': 'application/json', ...headers }
    // Only a browser may set some of them, so they are added afterwards.
    for (const [name, value] of Object.entries(all)) request.headers.set(name, value)
    // A `Request` made in code has no such header, though a real client sends it and the size
    // limit reads it. The length counts characters, which equals bytes for the plain ASCII bodies
    // used here.
    request.headers.set('Content-Length', String(content?.length ?? 0))
    return service.fetch(request, { readPage: () => Promise.resolve('<head></head>') })
  }
  // Returns headers, not the bare token. A failed log-in does not throw here but gives a token
  // that no session has, so the next request shows it.
  async function logIn(username = 'ana@example.com', password = 'honeymoon') {
    const reply = await ask('/login/mobile', { username, password })
    const { data } = (await reply.json()) as { data?: { token: string } }
    return { Authorization: `Bearer ${data?.token}` }
  }
  return { service, ask, logIn }
}

const OWN = '/users/resources/users/4711'

// The phone app sends no CSRF token and is recognised by its origin. Any page on the web needs
// one, even a page of this site.
it.each([
  ['the phone app', { Origin: 'https://localhost' }, 200],
  ['a page of the web site without its CSRF token', { Origin: ORIGIN, Referer: `${ORIGIN}/signup` }, 419],
  ['another site', { Origin: 'http://example.com' }, 419],
])('answers a log-in from %s with %o: %i', async (_sender, headers, status) => {
  const credentials = { username: 'ana@example.com', password: 'honeymoon' }
  expect((await openBrowser().ask('/login/mobile', credentials, headers)).status).toBe(status)
})

it('gives every log-in a token of its own, which ends with the sign-out', async () => {
  const { ask, logIn } = openBrowser()
  const [one, other] = [await logIn(), await logIn()]
  await ask('/logout', undefined, one)
  expect([(await ask(OWN, undefined, one)).status, (await ask(OWN, undefined, other)).status]).toEqual([
    401, 200,
  ])
})

it('ends all other sessions and the keys in links with a new password', async () => {
  const { service, ask, logIn } = openBrowser()
  const [one, other] = [await logIn(), await logIn()]
  // Kept from before the change, because it is the old key that must stop working.
  const { pageKey } = service.couple.account
  const contact = { personal_email: 'ana@example.com', personal_phone: '8315550142' }
  const password = { personal_pw: 'Another!1', personal_pw_confirmation: 'Another!1' }
  expect((await ask('/users/settings/contact-info', { ...contact, ...password }, one)).status).toBe(200)
  // The session that changed the password goes on, and only the other one ends.
  expect([(await ask(OWN, undefined, one)).status, (await ask(OWN, undefined, other)).status]).toEqual([
    200, 401,
  ])
  // An outdated key leads to the start page instead of the page asked for in `n`.
  const link = await ask(`/SignIn?id=4711&h=${pageKey}&n=/OurRegistry`)
  expect(link.headers.get('location')).toBe('/')
})

it('accepts a log-in code once, in time, and only for its own log-in', async () => {
  const { service, ask, logIn } = openBrowser()
  // Set before the log-ins, so that both sessions start out waiting for a code.
  service.couple.user.mfa_method = 'EMAIL'
  const [one, other] = [await logIn(), await logIn()]
  service.couple.website.password = 'ferry'
  // Until its code is entered, a session counts as a guest even on the couple's own site, and so
  // meets the password page.
  expect(await (await ask('/site/anaandben', undefined, one)).text()).toContain('A Private Page')
  const enter = async (session: typeof one) => (await ask('/login/tfa', { code: '123456' }, session)).status
  expect((await ask(OWN, undefined, one)).status).toBe(403)
  expect(await enter(one)).toBe(200)
  expect([(await ask(OWN, undefined, one)).status, (await ask(OWN, undefined, other)).status]).toEqual([
    200, 403,
  ])

  // Registered before the clock is changed, so the real one returns even if an expectation fails.
  onTestFinished(() => void vi.useRealTimers())
  // Only `Date` is replaced, so timers and promises run on as usual. Eleven minutes later the code
  // sent at log-in has expired; sending another makes the same digits valid again.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 })
  expect(await enter(other)).toBe(422)
  await ask('/login/tfa-resend-code', {}, other)
  expect(await enter(other)).toBe(200)
})

it('lets only the session that has entered a code send sensitive requests', async () => {
  const { service, ask, logIn } = openBrowser()
  const [one, other] = [await logIn(), await logIn()]
  // Set after the log-ins, unlike in the test above: both sessions are already signed in, and only
  // the extra code for sensitive requests is missing.
  service.couple.user.mfa_method = 'EMAIL'
  const disable = async (session: typeof one) =>
    (await ask('/users/resources/disable-two-fa', {}, session)).status
  const enterCode = async (session: typeof one) => {
    await ask('/users/settings/send-code-to-user', {}, session)
    return (await ask('/users/settings/confirmation', { code: '123456' }, session)).status
  }
  expect([await enterCode(one), await disable(other)]).toEqual([200, 403])
  await enterCode(other)
  // Gives up the confirmation that this session has just obtained, so it is refused again although
  // its log-in continues.
  await ask('/users/forget-short-term-tfa', {}, other)
  expect(await disable(other)).toBe(403)

  const method = { method: 'SMS', selectedMethod: 'SMS' }
  await ask('/users/resources/set-requested-mfa-method', method, one)
  await ask('/users/resources/confirm-requested-mfa-method', { ...method, otp: '123456' }, one)
  // The new method was confirmed by the first session, which does not help the second.
  expect((await ask('/users/resources/set-two-fa', method, other)).status).toBe(422)
  // The refused session asks first, while the second factor is still on; the other request then
  // turns it off.
  expect([await disable(other), await disable(one)]).toEqual([403, 200])
})

it('signs out on request of the app and of its own pages, but not for a link on another site', async () => {
  const { service, ask } = openBrowser()
  // The session travels in a cookie here, which a browser also sends when a link on another site
  // is followed. That is why the referring page has to decide.
  const Cookie = `wv_session=${service.signIn().token}`
  const openLogout = (headers: object) =>
    ask('/logout', undefined, { Cookie, Accept: 'text/html', ...headers })
  const isSignedIn = async () => (await ask(OWN, undefined, { Cookie })).status === 200
  await openLogout({ Referer: 'http://example.com/OurRegistry' })
  expect(await isSignedIn()).toBe(true)
  await openLogout({ Referer: `${ORIGIN}/our-registry/dashboard` })
  expect(await isSignedIn()).toBe(false)
})

it('lets a session change the password only with a code, and sends codes only the way the couple has chosen', async () => {
  const { service, ask, logIn } = openBrowser()
  const session = await logIn()
  service.couple.user.mfa_method = 'SMS'
  const setUp = {
    signup_names1: 'Ana Silva',
    signup_names2: 'Ben Carter',
    date: '2027-06-12',
    path: 'ana-ben',
  }
  const contact = {
    personal_email: 'ana@example.com',
    personal_phone: '8315550142',
    personal_pw: 'Another!1',
  }
  // The password can be sent by the sign-up form and by the settings, so both are tried. The
  // record is checked afterwards, whatever the two replies were.
  await ask('/SendInfo/signup', { ...setUp, signup_pw2: 'Another!1' }, session)
  await ask('/users/settings/contact-info', { ...contact, personal_pw_confirmation: 'Another!1' }, session)
  expect(service.couple.account.password).toBe('honeymoon')
  // The couple has chosen SMS, so a code by e-mail is refused.
  expect((await ask('/users/send_to_email', {}, session)).status).toBe(403)
})

it.each(['/site/anaandben', '/rsvp/anaandben', '/contact-info/4711'])(
  'shows guests no %s once the account is closed',
  async (page) => {
    const { ask, logIn } = openBrowser()
    // Shows that the page exists beforehand, so the 404 below is due to the closing.
    expect((await ask(page)).status).toBe(200)
    await ask('/users/close-account', { select_reason: 'WEDDING_OVER' }, await logIn())
    expect((await ask(page)).status).toBe(404)
  },
)

it('refuses a withdrawal if the partner has made one that this session has not seen', async () => {
  const { ask, logIn } = openBrowser()
  const [one, other] = [await logIn(), await logIn()]
  const load = (session: Record<string, string>) =>
    ask('/users/resources/users/4711/item_redemptions', undefined, session)
  const redeem = async (session: Record<string, string>) =>
    (await ask('/users/redemptions/redeem', { brand: 'FERNHOTELS', amount: 20, wv_tip_amount: 0 }, session))
      .status
  // Both sessions load the same state. The first withdrawal makes the other's view outdated, so
  // its request gets 422 until it has loaded the list again. No `send_key` is sent, so no reply
  // can be a repeated one.
  await Promise.all([load(one), load(other)])
  expect([await redeem(one), await redeem(other)]).toEqual([200, 422])
  await load(other)
  expect(await redeem(other)).toBe(200)
})

it('repeats no response to a send_key for a session that has ended', async () => {
  const { ask, logIn } = openBrowser()
  const session = await logIn()
  const payout = { brand: 'FERNHOTELS', amount: 20, wv_tip_amount: 0, send_key: 'one' }
  const send = async () => (await ask('/users/redemptions/redeem', payout, session)).status
  // The second 200 repeats the first reply. After the sign-out the same key gets 401, because the
  // session is checked before stored replies are looked up.
  expect([await send(), await send()]).toEqual([200, 200])
  await ask('/logout', undefined, session)
  expect(await send()).toBe(401)
})

// URL parsers drop a raw tab and read a backslash as a slash, so `/\t/example.com` and
// `/\\example.com` would both lead to another host, just like `//example.com`. An encoded `%09`
// stays part of the path and is accepted.
it.each([
  ['/OurRegistry?a=b', `${ORIGIN}/OurRegistry?a=b`],
  ['/%09/example.com', `${ORIGIN}/%09/example.com`],
  ['/\t/example.com', '/'],
  ['//example.com', '/'],
  ['/\\example.com', '/'],
  ['https://example.com', '/'],
])('signs in with a key and goes on to %j only on this site', async (page, expected) => {
  const { service, ask } = openBrowser()
  // `URLSearchParams` encodes the tab and the backslash, so they reach the service unchanged.
  const query = new URLSearchParams({ id: '4711', h: service.couple.account.pageKey, n: page })
  expect((await ask(`/SignIn?${query}`)).headers.get('location')).toBe(expected)
})

// A number could be mistaken for the id of a site, which the wedding addresses accept too.
// `logout` and `OurRegistry` are addresses of the service itself.
it.each(['24712', 'logout', 'OurRegistry', 'wedding-website'])(
  'gives no couple the address "%s"',
  async (path) => {
    const { ask, logIn } = openBrowser()
    expect((await ask('/users/settings/publish/publish', { path }, await logIn())).status).toBe(422)
  },
)

it('rejects bodies that are larger than a picture', async () => {
  const { ask } = openBrowser()
  // The text alone is 7 MiB. The limit is the largest upload plus 1 MiB, so the test holds while
  // `MAX_UPLOAD_BYTES` is at most 6 MiB.
  expect((await ask('/login/mobile', { username: 'a'.repeat(7 * 1024 * 1024) })).status).toBe(413)
})
