import { expect, it } from 'vitest'
import { changeSection } from '../../records/facts'
import { createService } from '../../service'
import { issueToken } from '../../session'

function page() {
  const service = createService()
  service.reset({ couple: 'classic' })
  const { couple } = service
  const ask = (path: string, headers = {}) =>
    service.fetch(new Request(`https://wishvale.test${path}`, { headers }))
  const asCouple = { Authorization: `Bearer ${issueToken(couple.account.id)}` }
  return { couple, visit: ask, ask: (path: string) => ask(path, asCouple) }
}

it('draws the page from what people wrote, as text, and with whole addresses', async () => {
  const { couple, ask, visit } = page()
  const markup = '<img src=x onerror=alert(1)>'
  couple.settings.registrants[0]!.fname = markup
  couple.registry.items[1]!.name = markup
  couple.websiteExtras.guest_book[0]!.message = markup
  expect((await visit('/GetPreviewData')).status).toBe(401)

  const preview = (await (await ask('/GetPreviewData?0.5')).json()) as { bodyHTML: string }
  const guestPage = await (await visit(`/site/${couple.user.path}`)).text()
  for (const drawn of [preview.bodyHTML, guestPage]) {
    expect(drawn.split('&lt;img src=x onerror=alert(1)&gt;').length).toBeGreaterThan(3)
    expect(drawn).not.toContain(markup)
    expect(drawn).not.toMatch(/<img src="(?!https:)/)
  }
})

it('shows only the ways in which the contact person can be reached', async () => {
  const { couple, visit } = page()
  const shown = async () => {
    const drawn = await (await visit(`/site/${couple.user.path}`)).text()
    return [drawn.includes('Write to'), drawn.includes('tel:8315550142')]
  }
  expect(await shown()).toEqual([true, false])
  couple.websiteExtras.contactEmail = null
  changeSection(couple, 'CONTACT_US', { phone: '(831) 555-0142' })
  expect(await shown()).toEqual([false, true])
})

it('shows hints for what is missing to the couple only', async () => {
  const { couple, ask, visit } = page()
  couple.websiteExtras.guest_book = []
  const hint = 'What your guests write'
  expect(await (await ask('/GetPreviewData')).text()).toContain(hint)
  expect(await (await visit(`/site/${couple.user.path}`)).text()).not.toContain(hint)
})

it.each(['colors?cid=99', 'templates?tid=-1', 'item_layout?item_layout=ROUND', 'toggleslideshow?show=0'])(
  'refuses a design that is not there: %s',
  async (choice) => {
    const { couple, ask } = page()
    const before = structuredClone(couple.classic.designselection)
    expect((await ask(`/SendInfo/${choice}`)).status).toBe(422)
    expect(couple.classic.designselection).toEqual(before)
  },
)
