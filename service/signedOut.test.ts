import { expect, it } from 'vitest'
import { createService } from './service'

/** What visitors, guests and providers open. Every other address is private: a new one joins only if it has to. */
const FOR_EVERYONE = [
  // Pictures, designs, fonts, and what a developer arranges.
  /^\/(_?assets|local-service|cordova\.js)\b/,
  // Signing up and in.
  /^\/(signup|classic-signup|login$|logout|SignIn|registry-app\/supported-version)/,
  // The couple's page, its shop and its forms, each with its own lock.
  /^\/(:name|site|wedding|Registry|Redirect|order|gift|cart|rsvp|contact-info|resources\/update-guestbook)(\/|$)/,
  // Codes and cards to print: the phone's browser opens them, and they tell what invitations tell.
  /^\/users\/resources\/(get-(registry-card-pdf|pdf|registry-qr-code|rsvp-qr-code)|messages\/view\/:key)$/,
  // Pages of the web site that are the same for everyone.
  /^\/(give-a-gift|ContactUs|password\/reset|wedding-websites|travel|Riduver|help|email\/contact|blog|products)\b/,
  /^\/(terms|privacy|FeeSchedule|PayPalSetup|gift-card-terms|prepaid-card|(starter|sample)-registries)\b/i,
  /^\/(InstagramAuth|GoogleImport|api\/register-for-more-gifts)$/,
]

it('answers on no private address without a session, and never with a sample couple', async () => {
  const service = createService()
  const { couple } = service
  const before = JSON.stringify(couple)
  const open = service.routes.filter(({ path }) => !path.startsWith('/local-service/'))
  const answered = new Set<string>()
  for (const { method, path } of open) {
    const address = path
      .replaceAll(':user', String(couple.account.id))
      .replaceAll(/:\w+(\{[^/]*\})?/g, '1')
      .replaceAll('*', 'x')
    const sends = method !== 'GET' && { body: '{}', headers: { 'Content-Type': 'application/json' } }
    const request = new Request(`http://wishvale.test${address}`, { method, ...sends })
    request.headers.set('Accept', 'application/json')
    const response = await service.fetch(request, { readPage: () => Promise.resolve('<head></head>') })
    if (response.status !== 401) answered.add(path)
    expect(await response.text(), path).not.toContain(couple.account.email)
  }
  expect([...answered].filter((path) => !FOR_EVERYONE.some((pattern) => pattern.test(path)))).toEqual([])
  expect(JSON.stringify(couple)).toBe(before)
})
