import { fireEvent, screen, waitFor } from '@testing-library/vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { sectionOf } from '@service/records/website'
import { section, showWebsite } from '@tests/support/areas/website'
import { WV } from '@/shell/session/wv'

const drawn = () => [...document.querySelectorAll('.module-section')].map(({ id }) => id)
const failing = (path: string) => (request: Request) =>
  request.url.includes(path) ? new Response('', { status: 500 }) : undefined

function withDrafts({ website, detail }: Couple) {
  Object.assign(sectionOf(website, 'RECEPTION_LOCATION'), { hidden: true, draft_hidden: true })
  Object.assign(detail, {
    date: '2031-05-04',
    draft_date: '2032-01-02',
    draft_ccity: 'Faro',
    draft_aboutcouple: 'Only a draft',
  })
}

it('shows guests what is published, and nothing to edit', async () => {
  await showWebsite({ as: 'guest', change: withDrafts })
  expect(screen.getByRole('banner').textContent).toMatch(/May 04, 2031.*Monterey, California/s)
  expect(document.body.textContent).not.toMatch(/Only a draft|2032|Faro/)
  expect(drawn()).not.toContain('module_reception')
  expect(screen.queryAllByRole('button', { name: /Edit|Move|Hide/ })).toEqual([])
})

it.each(['guest', 'couple'] as const)(
  'shows what has changed when the %s returns to the open page',
  async (as) => {
    vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
    onTestFinished(() => void vi.useRealTimers())
    const { service } = await showWebsite({ as })
    const [date, city] = ['2031-05-04', 'Faro']
    Object.assign(service.couple.detail, { date, draft_date: date, ccity: city, draft_ccity: city })
    service.couple.websiteExtras.guest_book = []
    vi.setSystemTime(Date.now() + 7 * 24 * 3_600_000)
    document.dispatchEvent(new Event('visibilitychange'))
    await waitFor(() => expect(screen.getByRole('banner').textContent).toMatch(/May 04, 2031.*Faro/s))
    await waitFor(() => expect(section('GUEST_BOOK').queryByText('Uncle Tomás')).toBeNull())
  },
)

it('shows the newest date in a closed tab that the browser restores from its cache', async () => {
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ type: 'back_forward' }] as never)
  onTestFinished(() => void delete WV.first_replies)
  await showWebsite({
    as: 'guest',
    change({ account: { id }, website: { site, modules } }) {
      WV.first_replies = {
        [`/users/${id}/get-modules`]: modules,
        [`/users/${id}/details`]: { data: { detail: { date: '2026-01-02' } } },
        [`/users/${id}/site`]: { data: { site } },
      }
    },
  })
  await waitFor(() => expect(screen.getByRole('banner').textContent).toContain('June 12, 2027'))
})

it('shows the couple its drafts, with hidden sections greyed out', async () => {
  await showWebsite({ change: withDrafts })
  expect(screen.getByRole('banner').textContent).toMatch(/January 02, 2032.*Faro, California/s)
  section('GREETING').getByText('Only a draft')
  section('RECEPTION_LOCATION').getByText(/This content is hidden\./)
  expect(document.querySelector('#module_reception.hidden.opaque_overlay')).not.toBeNull()
})

it('shows the couple the published date and place if the server keeps no drafts of them', async () => {
  const noDraft = { draft_date: null, draft_cname: null, draft_cline1: null, draft_ccity: null }
  await showWebsite({ change: ({ detail }) => void Object.assign(detail, noDraft) })
  expect(screen.getByRole('banner').textContent).toMatch(/June 12, 2027.*Monterey, California/s)
})

it('names an unknown section in the console, and handles a section without content', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  await showWebsite({
    change({ website }) {
      sectionOf(website, 'WEDDING_DATE').component_name = 'constructor'
      sectionOf(website, 'GREETING').draft_module_data = null
    },
  })
  expect(drawn()).toContain('module_greeting')
  expect(drawn()).not.toContain('module_wedding_date')
  expect(warn).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('constructor (WEDDING_DATE)'))
})

it('offers no editor if the details could not be loaded, but a reload', async () => {
  let answer: ReturnType<typeof failing> | undefined = failing('/details')
  await showWebsite({ answer: (request) => answer?.(request) })
  expect(drawn()).toEqual([])
  answer = undefined
  await fireEvent.click(screen.getByRole('button', { name: 'Reload' }))
  await screen.findByText('Chapel on the Point')
})

it('moves a section, though never above the cover', async () => {
  const { service } = await showWebsite()
  expect(section('GREETING').getByRole('button', { name: 'Move up' })).toHaveProperty('disabled', true)
  await fireEvent.click(section('GREETING').getByRole('button', { name: 'Move down' }))
  expect(drawn().indexOf('module_greeting')).toBe(drawn().indexOf('module_wedding_date') + 1)
  await waitFor(() => expect(sectionOf(service.couple.website, 'GREETING').display_order).toBe(3))
})

it('shows an error if a section could not be hidden', async () => {
  await showWebsite({ answer: failing('/site-modules/') })
  await fireEvent.click(section('GREETING').getByRole('button', { name: 'Hide' }))
  section('GREETING').getByRole('button', { name: 'Show content.' })
  await screen.findByText('Sorry, there was an error. Please try again.')
  expect(section('GREETING').queryByText(/hidden/)).toBeNull()
})

it('shows guests whatever can be used of odd contents', async () => {
  const odd = {
    body: 1234,
    title: null,
    message: {},
    date: false,
    use_slideshow: '1',
    slideshow_urls: { 0: null, 2: { thumbnail: '/a.jpg' } },
    module_image_urls: 'none',
    schema: { 1: null, 3: { hotel_name: 'Inn', url: null }, 4: { id: 5 } },
    link: [null, { url: 'shuttle.example' }, {}],
    amounts: { 0: '25.00', 2: 100 },
    use_phone: '0',
    phone: 5550100,
  }
  await showWebsite({
    as: 'guest',
    change({ website }) {
      for (const one of website.modules) one.module_data = odd as never
      Object.assign(website.modules.at(-1)!, { module_key: 'POLL' })
    },
  })
  expect(document.querySelectorAll('.module-section')).toHaveLength(12)
  for (const text of ['1234', 'Inn', 'shuttle.example']) screen.getByText(text)
  expect(section('DONATIONS').getAllByRole('button').map(({ textContent }) => textContent.trim())).toEqual(['$25', '$100', 'Other']) // prettier-ignore
  expect(screen.queryByText(/5550100/)).toBeNull()
})
