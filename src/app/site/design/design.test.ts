/*
 * Runs the website's design bar against a local service and checks what ends up in the page, in
 * the service and in the requests. Most tests open a tab, choose an option by its accessible name
 * and wait for the result, since saving and loading style sheets are asynchronous. Requests can be
 * made to fail or be held back, which is how reverting, waiting and late answers are tested. The
 * style element created before each test stands in the head throughout and shows which design is
 * applied.
 */
import userEvent from '@testing-library/user-event'
import { cleanup, screen, waitFor } from '@testing-library/vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { palettes } from '@service/design/palettes'
import { showWebsite } from '@tests/support/areas/website'
import { untilQuiet } from '@tests/support/localService'
import { productAnalytics } from '@/platform/tracking/analytics'
import { useSiteThemeStore } from '../../store/site_theme'
import { shortName, splitName } from './colorNames'

const ERROR = 'Sorry, there was an error. Please try again.'

/**
 * useThemeStylesheet finds this element by its id and writes to it only if it exists. It starts
 * empty, so even for guests the design has to be loaded. The function returned below removes it
 * after each test.
 */
let sheet: HTMLStyleElement
beforeEach(() => {
  sheet = Object.assign(document.createElement('style'), { id: 'our-registry-theme-css' })
  document.head.append(sheet)
  return () => sheet.remove()
})

const tab = (title: string) => screen.getByTitle(title)
const option = (name: string | RegExp) => screen.findByRole('button', { name })
const choose = async (name: string | RegExp) => userEvent.click(await option(name))
const expectTab = (title: string, value: string) =>
  waitFor(() => expect(tab(title).textContent).toContain(value))
const paperOf = (scheme: string) => `--site-paper: ${palettes.find(({ name }) => name === scheme)?.paper}`
const expectWorn = (part: string) => waitFor(() => expect(sheet.textContent).toContain(part))
/**
 * Answers matching requests with status 500 and returns undefined for the others, which leaves
 * them to the service.
 */
const failing = (part: string) => (request: Request) =>
  request.url.includes(part) ? new Response(null, { status: 500 }) : undefined

/** Delays the requests to a path until `release` is called. */
async function showHolding(part: string) {
  // The promise executor runs at once, so `release` is the real resolver before any request
  // arrives. Requests made after the release pass without waiting.
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  const website = await showWebsite({
    answer: (request) =>
      request.url.includes(part)
        ? held.then((): Promise<Response> => website.service.fetch(request))
        : undefined,
  })
  return { ...website, release }
}

test('guests get the design and no controls', async () => {
  const { requests } = await showWebsite({ as: 'guest' })
  // The order matters: font, colour and style sheets are joined in this sequence. The `s` flag
  // lets the dots match across line breaks.
  await waitFor(() => expect(sheet.textContent).toMatch(/--site-font-title.*--site-paper.*coastline/s))
  expect(screen.queryByText('Theme Preferences')).toBeNull()
  // Lists that only the editor needs must not be requested for a guest.
  expect(requests.filter(({ path }) => /theme-details|\/themes|categories/.test(path))).toEqual([])
})

test.each([
  ['in its design from the start', undefined, /--site-paper/],
  ['without a design that cannot be loaded', '/site_theme', /^$/],
])('the website appears %s', async (_case, failed, expected) => {
  // Keeps the content of the sheet from the moment the home page first exists. `??=` also
  // preserves an empty string, so a design that arrives later cannot hide that the page appeared
  // without one.
  let firstSheet: string | undefined
  const observer = new MutationObserver(() => {
    if (document.getElementById('home-page')) firstSheet ??= sheet.textContent
  })
  observer.observe(document.body, { childList: true, subtree: true })
  await showWebsite({ answer: failed ? failing(failed) : undefined })
  observer.disconnect()
  expect(firstSheet).toMatch(expected)
})

test('a theme is saved, applied and reported, and other choices are enabled again', async () => {
  const track = vi.spyOn(productAnalytics, 'track')
  const { service } = await showWebsite()
  await expectTab('Theme', 'Harbour Evening')
  await userEvent.click(tab('Theme'))
  expect(document.body.className).toContain('no-scroll')
  await choose('Rooftop')

  await screen.findByText('Rooftop changes saved')
  await expectWorn(paperOf('Gold over Midnight'))
  expect(tab('Colors').textContent).toContain('Gold / Midnight')
  expect(document.body.className).not.toContain('no-scroll')
  // Choosing a theme changes both the published and the draft style.
  expect(service.couple.websiteExtras.site_theme).toMatchObject({ style_id: 5, draft_style_id: 5 })
  expect(track).toHaveBeenCalledWith('Theme Selected', { Theme: 'Rooftop' })
})

// The name is "Custom" while no theme has the same font, colour and style ids. Going back to Sea
// over Sand restores the combination of Harbour Evening, so its name returns.
test('a mix is "Custom" until it is a theme again; retired colours are not offered', async () => {
  await showWebsite()
  await userEvent.click(tab('Colors'))
  await choose('Color scheme Plum over Blush')
  await screen.findByText('Custom changes saved')
  await choose('Color scheme Sea over Sand')
  await screen.findByText('Harbour Evening changes saved')
  expect(screen.queryByRole('button', { name: /Lemon/ })).toBeNull()

  // The Colors list is still open here, so unmounting has to release the scroll lock.
  cleanup()
  expect(document.body.className).not.toContain('no-scroll')
})

// Plum is held while saving, so the tap on Pine is ignored. The theme is a different kind of
// choice: it is accepted, but its request is not sent before the release.
test('while a part is saved other parts wait, and a theme chosen meanwhile comes after it', async () => {
  const { service, sent, release } = await showHolding('update-style')
  await userEvent.click(tab('Colors'))
  await choose('Color scheme Plum over Blush')
  await choose('Color scheme Pine over Sage')
  await userEvent.click(tab('Theme'))
  await choose('Winter Stars')
  expect(sent('set-draft-theme')).toEqual([])
  release()

  await expectWorn(paperOf('Champagne over Fir'))
  await expectTab('Theme', 'Winter Stars')
  // One request is expected, with colour 3 for Plum; font and style keep their current ids.
  expect(sent('update-style')).toEqual([
    { selected_draft_font_id: 1, selected_draft_color_id: 3, selected_draft_style_id: 3 },
  ])
  expect(service.couple.websiteExtras.site_theme.color_id).toBe(8)
})

test('a late style sheet of an earlier choice does not replace the newest one', async () => {
  const { requests, release } = await showHolding('plum-over-blush')
  await userEvent.click(tab('Colors'))
  await choose('Color scheme Plum over Blush')
  // Without this wait, Pine could be chosen before the sheet for Plum is even requested, and
  // nothing would arrive late.
  await waitFor(() => expect(requests.some(({ path }) => path.includes('plum-over-blush'))).toBe(true))
  await choose('Color scheme Pine over Sage')
  await expectWorn(paperOf('Pine over Sage'))
  release()
  // Waits for the sheet for Plum, then for a timer, so that pending promise callbacks have run. A
  // wrong replacement would be visible by the check below.
  await useSiteThemeStore().sheetAt('/assets/css/site-themes/color-css/plum-over-blush/style.css')
  await new Promise((resolve) => setTimeout(resolve))
  expect(sheet.textContent).toContain(paperOf('Pine over Sage'))
})

// Themes and parts are saved through different requests, so each needs its own failing path.
test.each([
  ['Theme', 'set-draft-theme', 'Rooftop'],
  ['Fonts', 'update-style', /^Parisienne/],
])('a failed choice under %s is reverted, and its list stays open', async (title, path, name) => {
  await showWebsite({ answer: failing(path) })
  await userEvent.click(tab(title))
  await choose(name)
  await screen.findByText(ERROR)
  await expectTab('Theme', 'Harbour Evening')
  expect(tab('Fonts').textContent).toContain('Baskervville')
  expect((await option(name)).getAttribute('aria-pressed')).toBe('false')
  expect((await option(name)).getAttribute('aria-disabled')).toBe('false')
})

// The three sheets are awaited together with Promise.all, so a single rejection would leave the
// whole design unapplied.
test('a style sheet that cannot be loaded does not affect the others', async () => {
  await showWebsite({ answer: failing('font-css') })
  await expectWorn(paperOf('Sea over Sand'))
  expect(sheet.textContent).not.toContain('--site-font-title')
})

test('lists that did not load can be asked for again', async () => {
  // Read again at each request, so clearing it lets the reload succeed on the same page.
  let isDown = true
  await showWebsite({ answer: (request) => (isDown ? failing('/themes')(request) : undefined) })
  await userEvent.click(tab('Theme'))
  const reload = await option('Reload')
  isDown = false
  await userEvent.click(reload)
  await option('Rooftop')
})

test('the Display switch hides the website, and goes back when that fails', async () => {
  let isDown = false
  const { service } = await showWebsite({
    answer: (request) => (isDown ? failing('bulk-visibility')(request) : undefined),
  })
  const display = screen.getByRole<HTMLInputElement>('switch', { name: 'Full Website' })
  await userEvent.click(display)
  await waitFor(() => expect(document.querySelector('#module_greeting.hidden')).not.toBeNull())
  expect(service.couple.website.modules.filter(({ draft_hidden }) => !draft_hidden)).toHaveLength(3)

  isDown = true
  await userEvent.click(display)
  await screen.findByText(ERROR)
  // The website was already hidden by the first click, so going back means unchecked.
  await waitFor(() => expect(display.checked).toBe(false))
})

test('each word of the Display switch chooses itself', async () => {
  const { sent } = await showWebsite()
  const display = screen.getByRole<HTMLInputElement>('switch', { name: 'Full Website' })
  const requests = () => sent('bulk-visibility').length
  // The counts are running totals: choosing the word that already applies sends nothing, so they
  // go 0, 1, 1, 2.
  for (const [word, isFull, count] of [
    ['Full Website', true, 0],
    ['Registry Only', false, 1],
    ['Registry Only', false, 1],
    ['Full Website', true, 2],
  ] as const) {
    await userEvent.click(screen.getByText(word))
    await untilQuiet()
    expect([word, display.checked, requests()]).toEqual([word, isFull, count])
  }
})

// Case is ignored, a third colour is dropped, and a value that is not a string gives two empty
// names.
test.each([
  ['Sea OVER Sand', ['Sea', 'Sand']],
  ['Ink / Ivory/Gold', ['Ink', 'Ivory']],
  ['Black', ['Black', '']],
  [null, ['', '']],
])('the colours of %s', (name, halves) => expect(splitName(name)).toEqual(halves))

test('a scheme that is not known', () => expect(shortName()).toBe('Custom Color'))
