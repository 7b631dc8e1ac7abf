import { expect, it } from 'vitest'
import { createService } from './service'

/** Routes that work without a session. All others are private; add a new one here only if it must be public. */
const FOR_EVERYONE = [
  // Pictures, designs, fonts, and the control routes of the mock server.
  /^\/(_?assets|local-service|cordova\.js)\b/,
  // Signing up and in.
  /^\/(signup|classic-signup|login$|logout|SignIn|registry-app\/supported-version)/,
  // The couple's website, shop and forms, which have access checks of their own.
  /^\/(:name|site|wedding|Registry|Redirect|order|gift|cart|rsvp|contact-info|resources\/update-guestbook)(\/|$)/,
  // QR codes and printed cards, which the phone's browser opens. They contain no more than an invitation.
  /^\/users\/resources\/(get-(registry-card-pdf|pdf|registry-qr-code|rsvp-qr-code)|messages\/view\/:key)$/,
  // Pages of the web site that are the same for everyone.
  /^\/(give-a-gift|ContactUs|password\/reset|wedding-websites|travel|Riduver|help|email\/contact|blog|products)\b/,
  /^\/(terms|privacy|FeeSchedule|PayPalSetup|gift-card-terms|prepaid-card|(starter|sample)-registries)\b/i,
  /^\/(InstagramAuth|GoogleImport|api\/register-for-more-gifts)$/,
]

it('rejects private routes without a session, and never returns data of a sample couple', async () => {
  const service = createService()
  const { couple } = service
  const before = JSON.stringify(couple)
  const open = service.routes.filter(({ path }) => !path.startsWith('/local-service/'))
  const answered = new Set<string>()
  for (const { method, path } of open) {
    const url = path
      .replaceAll(':user', String(couple.account.id))
      .replaceAll(/:\w+(\{[^/]*\})?/g, '1')
      .replaceAll('*', 'x')
    const sends = method !== 'GET' && { body: '{}', headers: { 'Content-Type': 'application/json' } }
    const request = new Request(`http://wishvale.test${url}`, { method, ...sends })
    request.headers.set('Accept', 'application/json')
    const response = await service.fetch(request, { readPage: () => Promise.resolve('<head></head>') })
    if (response.status !== 401) answered.add(path)
    expect(await response.text(), path).not.toContain(couple.account.email)
  }
  expect([...answered].filter((path) => !FOR_EVERYONE.some((pattern) => pattern.test(path)))).toEqual([])
  expect(JSON.stringify(couple)).toBe(before)
})
