/*
 * Checks what is seen and requested while one page gives way to another. `openSlowly` holds back
 * the start script, so that the state before the app runs can be examined; `bars` turns that state
 * into strings, and `expectSteadyBars` compares them with those of the running app. Other journeys
 * look at the page being left, at early data requests and at a phone turned during the change.
 */
import type { Page } from 'playwright-core'
import { describe, expect, vi } from 'vitest'
import { journey, logIn } from '@tests/browser/journey'
import { layoutShift } from '@tests/browser/layoutShift'
import { holdRequests } from '@tests/browser/serviceControl'

/** The position, the text and the marks of everything in the bars. */
const bars = (page: Page) =>
  page.locator('.hello-bar, .bar :is(a, button, svg), .wv-section-tab').evaluateAll((parts) =>
    parts
      .filter((part) => part.getClientRects().length > 0)
      .map((part) => {
        // Makes a string such as `Dash rgb(0, 0, 0) 0 10 90 44`: text, colour, left, top, width
        // and height. Rounding hides tiny differences in the layout, and collapsing white space
        // hides those in the markup's indentation.
        const { x, y, width, height } = part.getBoundingClientRect()
        const place = [x, y, width, height].map(Math.round).join(' ')
        const text = part.textContent.replace(/\s+/g, ' ').trim()
        return `${text} ${getComputedStyle(part).color} ${place}`
      }),
  )

/** Opens a page whose script is delayed until `look` has ended. */
async function openSlowly(page: Page, address: string, look: () => Promise<void>): Promise<void> {
  // The hold has to be in place before the navigation, or the script could slip through.
  const release = await holdRequests(page, '**/bundle/start-*.js')
  // Going to an address that differs from the current one in its hash alone would not load the
  // page, so a blank one comes between.
  await page.goto('about:blank')
  // Returns once the new document has begun to arrive. Waiting for the load event could block on
  // the script that is being held.
  await page.goto(address, { waitUntil: 'commit' })
  await page.locator('#loading').waitFor()
  await look()
  release()
  await page.locator('#loading').waitFor({ state: 'detached' })
  // Removes the handler, so that the next call starts with a hold of its own.
  await page.unroute('**/bundle/start-*.js')
}

/** The bars must not change when the app replaces those of the first paint. */
async function expectSteadyBars(page: Page, address: string, tab: string | undefined) {
  // Filled while the script is held and compared after `openSlowly` has returned, when the loading
  // sign is gone and the app has drawn its own bars.
  let early: string[] = []
  await openSlowly(page, address, async () => {
    early = await bars(page)
    const marked = page.locator('.top-tabs [aria-current]')
    expect(
      (await marked.allTextContents()).map((text) => text.trim()),
      address,
    ).toEqual(tab ? [tab] : [])
  })
  // Two empty lists would be equal as well, so this makes sure that there is something to compare.
  expect(early.length, address).toBeGreaterThan(10)
  expect(await bars(page), address).toEqual(early)
  expect(await layoutShift(page), address).toBeLessThan(0.05)
}

describe('the bars are there before the app', () => {
  journey('on a phone', async ({ phone }) => {
    await logIn(phone)
    await phone.getByText('100%').waitFor()
    await expectSteadyBars(phone, '/registry-app.html', 'Dash')
    await expectSteadyBars(phone, '/classic-pages.html#edit/regitems', 'Registry')
    await expectSteadyBars(phone, '/registry-app.html#/guest/guest-list', 'Guests & RSVP')
    await expectSteadyBars(phone, '/registry-app.html#/share/url', undefined)
  })

  journey('on the web site', async ({ desktop }) => {
    await desktop.request.post('/login/mobile', {
      form: { username: 'classic@example.com', password: 'honeymoon' },
    })
    await desktop.goto('/our-registry/dashboard')
    await desktop.getByText('Learn More').first().waitFor()
    await expectSteadyBars(desktop, '/our-registry/dashboard', 'Dashboard')
    await expectSteadyBars(desktop, '/OurRegistry#edit/regitems', 'Registry')
  })

  journey('but not where a page has none', async ({ phone }) => {
    await phone.request.post('/login/mobile', {
      form: { username: 'setup@example.com', password: 'honeymoon' },
    })
    for (const address of [
      '/classic-pages.html#setup',
      '/OurRegistry',
      '/registry-app.html#/login/tfa-challenge',
    ]) {
      await openSlowly(phone, address, async () => expect(await bars(phone), address).toEqual([]))
    }
  })
})

journey(
  'the screen stays until the next page is there, and only the tapped tab is marked',
  async ({ phone }) => {
    await logIn(phone)
    for (const name of ['Website', 'Guests & RSVP']) {
      await phone.goto('/classic-pages.html#edit/regitems')
      await phone.getByRole('heading', { name: 'Registry Items' }).waitFor()
      await phone.evaluate(() =>
        window.addEventListener('pagehide', () => {
          // `pagehide` fires when the page is being left, so this is its last state, and
          // `sessionStorage` carries it over to the next page in the same tab. The parts come in
          // document order. Had the Registry tab kept its mark beside the tapped one, its name
          // would be in the string too.
          const seen = document.querySelectorAll('.top-tabs [aria-current], .wv-section-tab, h1')
          sessionStorage.setItem('seen', [...seen].map((part) => part.textContent.trim()).join(', '))
        }),
      )
      await phone.getByRole('link', { name }).tap()
      await phone.waitForURL(/registry-app/)
      expect(await phone.evaluate(() => sessionStorage.getItem('seen'))).toBe(
        `${name}, The Registry, Account Settings, Registry Items`,
      )
    }
  },
)

journey('a page requests its data while its scripts load, from the second visit on', async ({ phone }) => {
  await logIn(phone)
  for (const [address, start] of [
    ['/registry-app.html', '/our-registry'],
    ['/classic-pages.html#edit/regitems', '/SendInfo/appuserdataandstyles'],
  ] as const) {
    // The first visit only prepares the second: the listener is added after it, so its requests
    // are not counted.
    await openSlowly(phone, address, async () => {})
    const sent: string[] = []
    phone.on('request', (request) => request.url().includes(start) && sent.push(request.url()))
    // The request has to go out while the start script is still held. The same check after the
    // release shows that the running app does not send it a second time.
    await openSlowly(phone, address, () => vi.waitFor(() => expect(sent).toHaveLength(1)))
    expect(sent).toHaveLength(1)
  }
})

journey('a phone that is turned while the page changes reports no error', async ({ phone }) => {
  await logIn(phone)
  await phone.getByText('100%').waitFor()
  await Promise.all([
    phone.waitForURL(/classic-pages/, { waitUntil: 'commit' }),
    phone.evaluate(() => location.assign('classic-pages.html#edit/regitems')),
  ])
  await phone.setViewportSize({ width: 844, height: 390 })
  await phone.getByRole('heading', { name: 'Registry Items' }).waitFor()
})
