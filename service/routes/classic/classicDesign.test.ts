/*
 * Tests the classic page as the couple sees it in the preview and as guests see it at its public
 * address. Each test changes the couple's records directly or by a request, then fetches the page
 * through the service and looks at the markup. The design routes are tested for refusing a choice
 * without changing anything.
 */
import { expect, it } from 'vitest'
import { changeSection } from '../../records/facts'
import { keepUpload } from '../../pictures/uploads'
import { createService } from '../../service'

/**
 * Every call creates a service of its own and resets it to the "classic" couple, so a test can
 * change records without affecting the others. "visit" sends no token, as a guest would; "ask" and
 * "post" send the couple's.
 */
function page() {
  const service = createService()
  service.reset({ couple: 'classic' })
  const { couple } = service
  const ask = (path: string, headers = {}) =>
    service.fetch(new Request(`https://wishvale.test${path}`, { headers }))
  const asCouple = { Authorization: `Bearer ${service.signIn().token}` }
  const post = (path: string, fields: Record<string, string>) =>
    service.fetch(
      new Request(`https://wishvale.test${path}`, {
        method: 'POST',
        headers: asCouple,
        body: new URLSearchParams(fields),
      }),
    )
  return { couple, visit: ask, ask: (path: string) => ask(path, asCouple), post }
}

it('renders typed texts as text, and completes typed URLs', async () => {
  const { couple, ask, visit } = page()
  const markup = '<img src=x onerror=alert(1)>'
  couple.settings.registrants[0]!.fname = markup
  couple.registry.items[1]!.name = markup
  couple.websiteExtras.guest_book[0]!.message = markup
  expect((await visit('/GetPreviewData')).status).toBe(401)

  const preview = (await (await ask('/GetPreviewData?0.5')).json()) as { bodyHTML: string }
  const guestPage = await (await visit(`/site/${couple.user.path}`)).text()
  for (const drawn of [preview.bodyHTML, guestPage]) {
    // Splitting gives one part more than there are matches, so more than 3 parts means that the
    // escaped text occurs at least three times.
    expect(drawn.split('&lt;img src=x onerror=alert(1)&gt;').length).toBeGreaterThan(3)
    expect(drawn).not.toContain(markup)
    // Every image source that is written in this form has to be a complete https address.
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
  // With the e-mail address gone and a phone number set, the result is reversed. The typed "(831)
  // 555-0142" has to appear as bare digits in the "tel:" link.
  couple.websiteExtras.contactEmail = null
  changeSection(couple, 'CONTACT_US', { phone: '(831) 555-0142' })
  expect(await shown()).toEqual([false, true])
})

it('shows hints for missing content only to the couple', async () => {
  const { couple, ask, visit } = page()
  couple.websiteExtras.guest_book = []
  const hint = 'What your guests write'
  expect(await (await ask('/GetPreviewData')).text()).toContain(hint)
  expect(await (await visit(`/site/${couple.user.path}`)).text()).not.toContain(hint)
})

// An id that is not in the list, a negative one and an unknown layout are refused for their value.
// "show=0" is a permitted value, so its refusal comes from the lack of a custom cover.
it.each(['colors?cid=99', 'templates?tid=-1', 'item_layout?item_layout=ROUND', 'toggleslideshow?show=0'])(
  'refuses a design that is not there: %s',
  async (choice) => {
    const { couple, ask } = page()
    // A copy is needed because the routes change this object in place; a mere reference would
    // equal itself in any case.
    const before = structuredClone(couple.classic.designselection)
    expect((await ask(`/SendInfo/${choice}`)).status).toBe(422)
    expect(couple.classic.designselection).toEqual(before)
  },
)

it('shows guests the posted updates, a picture only with those that have one, and no hidden comment', async () => {
  const { couple, visit, post } = page()
  const photo = '/_assets/images/uploaded/updates/c0ffee00.jpg'
  keepUpload(couple, photo, new Uint8Array())
  for (const [text, imageId] of [
    ['Without a photo', '0'],
    ['With a photo', 'c0ffee00'],
  ] as const)
    await post('/users/resources/bridge_thread/new', { bridge_post_update_themessage: text, imageId })
  const drawn = await (await visit(`/site/${couple.user.path}`)).text()
  expect(drawn).toContain('Without a photo')
  // Two parts mean exactly one occurrence: the update with imageId "0" must not draw a picture.
  expect(drawn.split(photo)).toHaveLength(2)
  expect(drawn).not.toContain('Buy followers')
})
