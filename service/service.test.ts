/*
 * Tests the service in memory by handing requests to its `fetch`, without opening a port. Each
 * test gets a new service and session from `signedIn`, so changes to the sample couple do not
 * reach another test. Many tests change the state directly through `service.couple` and then look
 * at the replies, or send requests and then look at the state.
 */
import { describe, expect, it, vi } from 'vitest'
import { changeNames, changeWedding } from './records/facts'
import type { Redemption } from './records/money/gifts'
import { setUpTwoFactor } from './records/twoFactor'
import { createService } from './service'

/**
 * Stands for the built page that the service completes. It has relative addresses in both
 * spellings, `./bundle` and `bundle`, and an absolute one that must stay as it is.
 */
const built = `<!doctype html><html><head>
<script src="cordova.js"></script>
<script type="module" crossorigin src="./bundle/app.js"></script>
<link rel="stylesheet" href="bundle/app.css"><link rel="icon" href="https://cdn.example/icon.svg">
</head><body class="our-registry"></body></html>`

/**
 * `ask` sends the session's token unless the caller gives another one; an empty string stands for
 * a visitor. Headers in `init` come last, so a test can replace `Accept`.
 */
function signedIn() {
  const service = createService()
  const ownToken = service.signIn().token
  const ask = (path: string, init: RequestInit = {}, token = ownToken) =>
    service.fetch(
      new Request(`http://wishvale.test${path}`, {
        ...init,
        headers: { Accept: 'application/json', Authorization: `Bearer ${token}`, ...init.headers },
      }),
      { readPage: () => Promise.resolve(built) },
    )
  const send = (path: string, body: object, method = 'POST') =>
    ask(path, { method, body: JSON.stringify(body), headers: { 'Content-Type': 'application/json' } })
  return { service, ask, send, ownToken }
}

describe('a page on the web site', () => {
  it('contains the session, but not the phone script, and works at any path', async () => {
    const { service, ask } = signedIn()
    // The first name would end the script element early if it were inserted unescaped. The second
    // would be altered by `String.replace`, which reads `$&` in a replacement string as the
    // matched text.
    changeNames(service.couple, [{ fname: '</script><b>Ana' }, { fname: '$& Ben' }])
    const html = await (await ask('/our-registry/edit/payments', { headers: { Accept: 'text/html' } })).text()
    expect(html).not.toContain('cordova')
    expect(html).not.toContain('</script><b>')
    expect(html).toContain('src="/bundle/app.js"')
    expect(html).toContain('href="/bundle/app.css"')
    expect(html).toContain('href="https://cdn.example/icon.svg"')
    expect(html).toMatch(/<meta name="csrf-token" content="[\w-]+"/)
    // The dot does not match a line break, so the session must stand on one line to be found and
    // parsed.
    const session = JSON.parse(/window\.WV = (.*)<\/script>/.exec(html)?.[1] ?? '') as object
    expect(session).toMatchObject({
      isApp: false,
      user_id: 4711,
      registrant_names: ['</script><b>Ana', '$& Ben'],
    })
  })

  it('redirects from the query of a classic screen to its hash', async () => {
    const response = await signedIn().ask('/OurRegistry?screenhash=edit/regitems')
    expect(response.headers.get('location')).toBe('/OurRegistry#edit/regitems')
  })
})

it('rejects changes from an old page after another couple has signed in', async () => {
  const { service, ask, ownToken } = signedIn()
  const html = await (await ask('/our-registry/edit/yournames', { headers: { Accept: 'text/html' } })).text()
  const csrfToken = /csrf-token" content="([^"]+)/.exec(html)?.[1] ?? ''
  const headers = { 'Content-Type': 'application/json', 'X-CSRF-TOKEN': csrfToken }
  const body = JSON.stringify({ greeting: 'From Ana' })
  // Both requests carry the CSRF token of the first couple's page. Only the session differs, so
  // the 401 comes from the mismatch between the two.
  const statuses = [ownToken, service.signIn(4714).token].map(
    async (token) => (await ask('/users/registry/greeting', { method: 'POST', headers, body }, token)).status,
  )
  expect(await Promise.all(statuses)).toEqual([200, 401])
})

describe('the start of the registry app', () => {
  it('does not overwrite the fields that the page sets itself', async () => {
    const { data } = (await (await signedIn().ask('/our-registry')).json()) as { data: object }
    expect(Object.keys(data).filter((name) => ['isApp', 'lang', 'version'].includes(name))).toEqual([])
  })

  it.each([
    ['settled', false],
    ['new', false],
    ['pounds', false],
    ['new-pounds', true],
  ])('asks a %s couple to set up payments: %s', async (couple, needs_setup) => {
    const { ask, send } = signedIn()
    await send('/local-service/reset', { couple })
    expect(await (await ask('/our-registry')).json()).toMatchObject({ data: { needs_setup } })
  })

  it('waits for the code without ending the session', async () => {
    const { ask, send } = signedIn()
    await send('/local-service/reset', { challenge: 'EMAIL' })
    const expected = { tfa_required: true, redirect_to: '/login/tfa-challenge' }
    expect(await (await ask('/our-registry')).json()).toEqual({ data: expected })
    expect((await ask('/users/resources/users/4711')).status).toBe(403)
    expect((await ask('/SendInfo/appuserdataandstyles')).status).toBe(403)
    expect(await (await ask(expected.redirect_to)).json()).toEqual({
      data: { mfa_method: 'EMAIL', user_email: 'ana@example.com', user_phone: '+1 8315550142' },
    })
    // The wrong code comes first, to show that a failed attempt neither ends the session nor uses
    // up the challenge.
    expect((await send('/login/tfa', { code: '000000' })).status).toBe(422)
    expect((await send('/login/tfa', { code: '123456' })).status).toBe(200)
    expect(await (await ask('/our-registry')).json()).toMatchObject({ data: { user_id: 4711 } })
  })
})

it('returns a changed value in every response that contains it', async () => {
  const { service, ask, send } = signedIn()
  const { couple } = service
  const own = '/users/resources/users/4711'
  // Read before the change, because the old date is searched for in the replies below.
  const { date } = couple.detail
  changeNames(couple, [{ fname: 'Annabel' }])
  changeWedding(couple, { date: '2031-05-04' })
  couple.account.email = 'annabel@example.com'
  couple.user.path = 'our-day'
  // Each address is listed with the texts its reply must contain. The same fact can have several
  // forms: the new date is `2031-05-04` in most replies, but `5/4/2031` in the classic one.
  const replies = {
    '/our-registry': ['["Annabel","Ben"]', 'annabel@example.com'],
    [own]: ['Annabel & Ben', 'annabel@example.com', '/rsvp/our-day'],
    [`${own}/details`]: ['2031-05-04', 'our-day'],
    [`${own}/site`]: ['2031-05-04'],
    [`${own}/get-modules`]: ['Annabel & Ben', '2031-05-04'],
    '/SendInfo/appuserdataandstyles': ['Annabel', '5/4/2031', 'annabel@example.com', 'our-day'],
    '/site/our-day': ['["Annabel","Ben"]'],
  }
  for (const [path, facts] of Object.entries(replies)) {
    const reply = await (await ask(path)).text()
    // The path is part of both sides, so a failure names the reply as well as the facts it lacks.
    expect([path, facts.filter((fact) => !reply.includes(fact))]).toEqual([path, []])
    // Looks for old values left over. The quotes tie the name to a whole JSON string, and the date
    // is looked for only under `date`, `draft_date` and `event_date`.
    expect(reply).not.toMatch(new RegExp(`"Ana"|"ana@example|"(draft_|event_)?date":"${date}"`))
  }

  const section = couple.website.modules.find(({ module_key }) => module_key === 'HONEYMOON')
  const draft = { draft_module_data: { destination: 'Iceland' } }
  // Saving the section's draft must also reach the flat fields of `couple.detail`, both the draft
  // and the one without a prefix.
  await send(`/users/resources/site-modules/${section?.id}`, draft, 'PUT')
  expect(couple.detail).toMatchObject({ draft_destination: 'Iceland', destination: 'Iceland' })
})

it('protects records from other couples and from visitors', async () => {
  const { ask } = signedIn()
  for (const path of ['/our-registry', '/login/tfa-challenge', '/payment-setup', '/users/travel-needs']) {
    expect((await ask(path, {}, '')).status).toBe(401)
  }
  // A record of another couple is answered like one that does not exist, with 404 instead of 403.
  expect((await ask('/users/resources/users/4712')).status).toBe(404)
  expect((await ask('/users/resources/users/4712/items')).status).toBe(404)
  expect((await ask('/users/resources/users/4711/items', {}, 'token-of-4711')).status).toBe(401)
})

// Every plain object inherits these two names, so a lookup in an object literal would find
// something for them where an unknown key gives undefined.
it.each(['constructor', '__proto__'])('knows nothing by the name "%s"', async (name) => {
  const { service, ask, send } = signedIn()
  // Takes the routes with a parameter, but not those with a pattern in braces, which may not match
  // the name.
  const named = service.routes.filter(({ path }) => path.includes(':') && !path.includes('{'))
  const answers = named.map(async ({ method, path }) => {
    // `:user` gets the couple's real id first. Otherwise the guard for own records would refuse
    // the request before the handler meets the odd name.
    const url = path.replace(':user', '4711').replaceAll(/:\w+/g, name)
    const { status } = await (method === 'GET' ? ask(url) : send(url, {}, method))
    // Any refusal will do as long as the handler does not fail; the address is kept only for a
    // status of 500 or more.
    return status < 500 ? [] : [url]
  })
  expect((await Promise.all(answers)).flat()).toEqual([])
  const hotel = { action: name, hotel_name: 'Inn', hotel_link: 'inn.example' }
  expect((await send('/SendInfo/hotel_links', hotel)).status).toBe(422)
})

// Browsers drop tabs inside an address and control characters or spaces before it, so the second
// and third links still run as scripts. The fourth resembles a host with a port, as does the last,
// which really is one and must be kept.
it.each([
  ['javascript:alert(1)', false],
  ['java\tscript:alert(1)', false],
  ['\u0001 javascript:alert(1)', false],
  ['javascript:1;alert(1)//', false],
  ['shop.example:8080/us', true],
])('keeps the link %j for guests: %s', async (link, isKept) => {
  const { service, send } = signedIn()
  await send('/SendInfo/registry_links', { other_reg_name1: 'Shop', other_reg_link1: link })
  const links = service.couple.websiteExtras.registrylinks.map((one) => one.link)
  // The sample couple has two links from the start, so a kept one makes three.
  expect([links.includes(link), links.length]).toEqual([isKept, isKept ? 3 : 2])
})

it('carries out each send_key once, but not if the first request was refused for want of a code', async () => {
  const { service, send } = signedIn()
  const { redemptions } = service.couple.gifts
  const earlier = redemptions.length
  const redeem = (send_key: string) =>
    send('/users/redemptions/redeem', { brand: 'FERNHOTELS', amount: 20, wv_tip_amount: 0, send_key })
  setUpTwoFactor(service.couple, { method: 'EMAIL', confirmed: false })
  // The key `one` is used up here by a refused request. It must still work below, so the refusal
  // may not be stored as its reply.
  expect((await redeem('one')).status).toBe(403)

  setUpTwoFactor(service.couple, { confirmed: true })
  // The two equal keys are sent without waiting in between, so the second request arrives before
  // the first has been answered.
  const replies = await Promise.all([redeem('one'), redeem('one'), redeem('two')])
  const ids = await Promise.all(
    replies.map(async (reply) => ((await reply.json()) as { data: Redemption }).data.id),
  )
  expect(ids[1]).toBe(ids[0])
  // Three requests make two redemptions. New ones are expected at the front of the list, and
  // sorting makes the order of the two irrelevant.
  expect([
    redemptions.length - earlier,
    redemptions
      .map(({ send_key }) => send_key)
      .slice(0, 2)
      .sort(),
  ]).toEqual([2, ['one', 'two']])
})

it('sends mock responses, as often as requested', async () => {
  const { ask, send } = signedIn()
  const items = '/users/resources/users/4711/items'
  await send('/local-service/responses', { path: '/users/resources/*/items', times: 1, status: 500 })
  expect([(await ask(items)).status, (await ask(items)).status]).toEqual([500, 200])
  // The cut-off JSON is compared as text, since parsing it would throw.
  await send('/local-service/responses', { path: items, body: '{"data":' })
  expect(await (await ask(items)).text()).toBe('{"data":')
  await ask('/local-service/responses', { method: 'DELETE' })
  expect((await (await ask(items)).json()) as object).toHaveProperty('data.items')
})

it('reports a field of a form that would be lost', async () => {
  // Keeps the expected error report out of the test output.
  vi.spyOn(console, 'error').mockReturnValue()
  const { send } = signedIn()
  const names = { r1_fname: 'Ana', r1_lname: 'Costa', r1_type: 'bride', r2_fname: 'Ben', r2_lname: 'Hart' }
  const save = (fields: object) =>
    send('/users/resources/yournames', { ...names, r2_type: 'groom', ...fields })
  // `send_key` is no field of the form, yet it must not be reported as lost.
  expect((await save({ send_key: 'one' })).status).toBe(200)
  const refusal = await save({ r1_nickname: 'Annie' })
  expect([refusal.status, await refusal.text()]).toEqual([422, expect.stringContaining('“r1_nickname”')])
})

it.each([
  ['no longer makes a change after the time limit of the app', {}, 0],
  ['makes it all the same if a test asks for that', { late: true }, 1],
])('%s', async (_, options, made) => {
  const { service, send } = signedIn()
  const path = '/users/resources/rsvp-contacts/add-new'
  const before = service.couple.guests.groups.length
  await send('/local-service/responses', { path, delay: 40_000, ...options })
  // The clock is replaced only after the mock response has been set up. The next request is not
  // awaited at once, because its delay ends only when the fake time moves on.
  vi.useFakeTimers()
  const sent = send(path, { fname: 'Wren', lname: 'Low', more_guests: [] })
  await vi.advanceTimersByTimeAsync(40_000)
  vi.useRealTimers()
  await sent
  expect(service.couple.guests.groups.length - before).toBe(made)
})
