import { expect, it } from 'vitest'
import { sectionOf } from '../../records/website'
import { createService } from '../../service'
import { guestReads } from './guestReads'
import { guestToken } from '../../session'

function website() {
  const service = createService()
  const { couple } = service
  const asking =
    (headers: Record<string, string>) =>
    (
      path: string,
      { headers: more, ...init }: Omit<RequestInit, 'headers'> & { headers?: Record<string, string> } = {},
    ) => {
      const request = new Request(`http://wishvale.test${path}`, init)
      // The constructor leaves out cookies.
      for (const [name, value] of Object.entries({ ...headers, ...more })) request.headers.set(name, value)
      return service.fetch(request, {
        readPage: () => Promise.resolve('<html><head><title>Wishvale</title></head></html>'),
      })
    }
  return {
    couple,
    visitor: asking({}),
    guest: asking({ 'X-CSRF-TOKEN': guestToken(couple) }),
    owner: asking({
      Authorization: `Bearer ${service.signIn().token}`,
      'Content-Type': 'application/json',
    }),
  }
}

const own = '/users/resources/users/4711'

it('returns no drafts, hidden sections or contact details to guests, and lets them change nothing', async () => {
  const { couple, guest, visitor } = website()
  sectionOf(couple.website, 'GUEST_RESOURCES').hidden = true
  const loads = [...guestReads.keys()].map((path) => guest(path.replace(':user', '4711')))
  for (const reply of await Promise.all([visitor('/wedding/anaandben'), ...loads])) {
    expect(reply.status).toBe(200)
    expect(await reply.text()).not.toMatch(/draft_|Parking is free|@example\.com|831 ?555/)
  }
  expect((await guest(`${own}/accounts`)).status).toBe(403)
  expect((await guest('/users/resources/users/4712/items')).status).toBe(403)
  expect((await guest('/users/date-coming-soon', { method: 'POST' })).status).toBe(403)
})

it('hides the data of hidden sections and of a hidden gift list from guests, and closes a hidden guest book', async () => {
  const { couple, guest } = website()
  const secrets =
    /Chapel on the Point|The Boathouse|Monterey|"(event_)?date":"|"message"|"name":"(?!Gift Any)\w/
  const reads = ['items', 'details', 'site', 'guest_book', 'bridge_thread', 'assistant']
  const read = () => Promise.all(reads.map(async (name) => (await guest(`${own}/${name}`)).text()))
  for (const text of await read()) expect(text).toMatch(secrets)
  for (const section of couple.website.modules) section.hidden = true
  couple.registry.type = 1
  for (const text of await read()) expect(text).not.toMatch(secrets)
  const body = {
    siteId: couple.website.site.id,
    token: 'x',
    name: 'Kim',
    email: 'kim@example.com',
    message: 'Hi',
  }
  const signing = {
    method: 'POST',
    body: JSON.stringify(body),
    headers: { 'Content-Type': 'application/json' },
  }
  expect((await guest('/resources/update-guestbook', signing)).status).toBe(403)
})

it('shows a page without a path at the id of the website, but not to search engines', async () => {
  const { couple, guest, visitor } = website()
  couple.user.path = null
  const reply = await visitor(`/site/${couple.website.site.id}`)
  expect(await reply.text()).toContain('"preview_status":false')
  expect(reply.headers.get('X-Robots-Tag')).toBe('noindex')
  expect((await guest(`${own}/items`)).status).toBe(200)
  expect((await visitor('/site/anaandben')).status).toBe(404)
})

it('has the names of the couple in the title, which messengers show with a shared link', async () => {
  const reply = await website().visitor('/site/anaandben')
  expect(await reply.text()).toContain('<title>Ana &amp; Ben</title>')
})

it('shows nothing of a page without its password', async () => {
  const { couple, guest, visitor } = website()
  couple.website.password = 'ferry'
  const enter = (password: string) =>
    visitor('/site/anaandben', { method: 'POST', body: new URLSearchParams({ password }) })
  expect(await (await visitor('/site/anaandben')).text()).not.toContain('window.WV')
  expect((await guest(`${own}/items`)).status).toBe(403)
  expect((await enter('boat')).status).toBe(403)
  expect((await enter('ferry')).status).toBe(303)
})

it('publishes a changed draft at once, or when it is no longer held', async () => {
  const { couple, owner } = website()
  const post = (path: string, body: object) => owner(path, { method: 'POST', body: JSON.stringify(body) })
  await post('/users/resources/update-ceremony', { city: 'Faro' })
  await post('/local-service/drafts', { hold: true })
  await post('/users/resources/update-ceremony', { city: 'Lagos' })
  expect(couple.detail).toMatchObject({ ccity: 'Faro', draft_ccity: 'Lagos' })
  await post('/local-service/drafts', { hold: false })
  expect(couple.detail.ccity).toBe('Lagos')
})

it('redirects to the links of gifts, and to any other only from the couple’s own pages', async () => {
  const { couple, visitor } = website()
  couple.registry.items[0]!.link = 'shop.example/tent'
  const target = async (link: string, Referer = '') =>
    (await visitor(`/Redirect?u=${link}`, { headers: { Accept: 'text/html', Referer } })).headers.get(
      'location',
    )
  expect(await target('shop.example%2Ftent')).toBe('http://shop.example/tent')
  for (const page of ['', 'https://evil.example/OurRegistry', 'http://wishvale.test/site/anaandben'])
    expect(await target('https://evil.example/', page)).toBeNull()
  expect(await target('inn.example', 'http://wishvale.test/OurRegistry')).toBe('http://inn.example/')
})

it('speaks of no wedding on the classic page of an anniversary', async () => {
  const { couple, visitor } = website()
  couple.user.use_site = 0
  const page = async () => (await visitor('/wedding/anaandben')).text()
  expect(await page()).toMatch(/The Wedding.*Ceremony.*Our Honeymoon/s)
  couple.website.site.life_event = 'ANNIVERSARY'
  expect(await page()).toMatch(/Our Anniversary.*Vow Renewal.*Our Anniversary Trip/s)
  expect(await page()).not.toMatch(/The Wedding|Ceremony|Honeymoon/)
})

it('keeps the gifts that a guest has chosen before on the classic page, unless the guest wants only the last', async () => {
  const { couple, visitor } = website()
  const [lesson, dinner, hike] = couple.registry.items.filter(
    ({ type, price }) => type === 'EXPERIENCE' && price,
  )
  const give = async (item: typeof lesson, fields: Record<string, string> = {}, Cookie = 'wv_cart=kim') => {
    const address = `/gift?user_id=${couple.account.id}&item=${item!.id}`
    const form = await (await visitor(address, { headers: { Cookie } })).text()
    const body = new URLSearchParams({ quantity: '1', ...fields })
    const headers = { Cookie, 'Content-Length': String(String(body).length) }
    await visitor(address, { method: 'POST', body, headers })
    const names = [lesson, dinner, hike].filter((one) => one !== item).map((one) => one!.name)
    return names.filter((name) => form.includes(name))
  }
  const chosen = () => couple.websiteExtras.carts['browser-kim']!.lines.map(({ itemid }) => itemid)
  await give(lesson)
  expect(await give(dinner)).toEqual([lesson!.name])
  await give(dinner)
  expect(chosen()).toEqual([lesson!.id, dinner!.id])
  expect(await give(hike, {}, 'wv_cart=lee')).toEqual([])
  await give(hike, { others: 'drop' })
  expect(chosen()).toEqual([hike!.id])
})
