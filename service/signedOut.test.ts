import { expect, it } from 'vitest'
import type { Couple } from './records/couple'
import { guestReads } from './routes/website/guestReads'
import { createService } from './service'
import { guestToken } from './session'

/** Routes that work without a session. All others are private; add a new one here only if it must be public. */
const FOR_EVERYONE = [
  // Pictures, designs, fonts, and the control routes of the mock server.
  /^\/(_?assets|local-service|cordova\.js)\b/,
  // Signing up and in.
  /^\/($|signup|classic-signup|login$|logout|SignIn|registry-app\/supported-version)/,
  // The couple's website, shop and forms, which have access checks of their own.
  /^\/(:name|site|wedding|Registry|Redirect|order|gift|cart|rsvp|contact-info|resources\/update-guestbook)(\/|$)/,
  // QR codes and printed cards, which the phone's browser opens. They contain no more than an invitation.
  /^\/users\/resources\/(get-(registry-card-pdf|pdf|registry-qr-code|rsvp-qr-code)|messages\/view\/:key)$/,
  // Pages of the web site that are the same for everyone.
  /^\/(give-a-gift|ContactUs|password\/reset|wedding-websites|travel|Riduver|help|email\/contact|blog|products)\b/,
  /^\/(terms|privacy|FeeSchedule|PayPalSetup|gift-card-terms|prepaid-card|(starter|sample)-registries)\b/i,
  /^\/(InstagramAuth|GoogleImport|api\/register-for-more-gifts)$/,
]

/** All data of a couple, except carts, which every visitor may create. */
const everythingOf = ({ uploads, websiteExtras, ...couple }: Couple) =>
  JSON.stringify([couple, [...uploads.keys()], { ...websiteExtras, carts: {} }])

type Service = ReturnType<typeof createService>

/** Asks every route about the first sample couple. Returns the paths that responded, contained its e-mail address or changed its data. */
async function askEverything(headersOf: (service: Service) => Record<string, string>, methods = /./) {
  const service = createService()
  const { couple } = service
  const headers = Object.entries({
    Accept: 'application/json',
    'Content-Type': 'application/json',
    'Content-Length': '2',
    ...headersOf(service),
  })
  let before = everythingOf(couple)
  const outcome = { answered: new Set<string>(), telling: [] as string[], changing: [] as string[] }
  for (const { method, path } of service.routes) {
    if (path.startsWith('/local-service/') || !methods.test(method)) continue
    const url = path
      .replaceAll(':user', String(couple.account.id))
      .replaceAll(/:\w+(\{[^/]*\})?/g, '1')
      .replaceAll('*', 'x')
    const body = method === 'GET' ? undefined : '{}'
    const request = new Request(`http://wishvale.test${url}`, { method, body })
    for (const [name, value] of headers) request.headers.set(name, value)
    const response = await service.fetch(request, { readPage: () => Promise.resolve('<head></head>') })
    if (response.status !== 401 && response.status !== 403) outcome.answered.add(path)
    if ((await response.text()).includes(couple.account.email)) outcome.telling.push(path)
    const after = everythingOf(couple)
    if (after !== before) outcome.changing.push(path)
    before = after
  }
  return outcome
}

const notPublic = (paths: Iterable<string>) =>
  [...paths].filter((path) => !FOR_EVERYONE.some((pattern) => pattern.test(path)))

it('rejects private routes without a session, and never returns data of a sample couple', async () => {
  const { answered, telling, changing } = await askEverything(() => ({}))
  expect([notPublic(answered), telling, changing]).toEqual([[], [], []])
})

it('returns only the data that the website shows to guests', async () => {
  const { answered, telling, changing } = await askEverything(({ couple }) => ({
    'X-CSRF-TOKEN': guestToken(couple),
  }))
  expect([notPublic(answered).filter((path) => !guestReads.has(path)), telling, changing]).toEqual([
    [],
    [],
    [],
  ])
})

it('returns no data of this couple to another one', async () => {
  const { telling, changing } = await askEverything((service) => ({
    Authorization: `Bearer ${service.signIn(4712).token}`,
  }))
  expect([telling, changing]).toEqual([[], []])
})

it('a log-in that waits for its code gets only the information where the code was sent', async () => {
  const { answered, telling, changing } = await askEverything((service) => {
    const token = service.signIn().token
    service.reset({ challenge: 'EMAIL' })
    return { Authorization: `Bearer ${token}` }
  })
  const steps = ['/login/tfa', '/login/tfa-resend-code', '/login/tfa-challenge']
  // These pages then contain only the data for the code page.
  const pages = ['/our-registry/*', '/OurRegistry', '/payment-setup', '/classic-signup']
  const known = [...steps, ...pages, '/ping', '/users/report-push-notification-token']
  expect(notPublic(answered).filter((path) => !known.includes(path))).toEqual([])
  expect(telling.filter((path) => ![...steps, ...pages].includes(path))).toEqual([])
  expect(changing).toEqual([])
})

it.each(['http://example.com/OurRegistry', 'http://wishvale.test/site/another-couple'])(
  'changes nothing for a link on %s, although the browser adds the cookie',
  async (Referer) => {
    const { changing } = await askEverything(
      (service) => ({ Cookie: `wv_session=${service.signIn().token}`, Referer }),
      /GET/,
    )
    expect(changing).toEqual([])
  },
)

it('changes nothing for a form on another site', async () => {
  const { answered, changing } = await askEverything(
    (service) => ({ Cookie: `wv_session=${service.signIn().token}` }),
    /POST/,
  )
  expect([notPublic(answered), changing]).toEqual([[], []])
})
