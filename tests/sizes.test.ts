/*
 * Opens pages in a real browser and holds what their first visit downloads to limits in gzipped
 * kilobytes and files. The size tests pass `firstLoad` a function that opens the page, because its
 * timer patch and response listener must be in place before navigation starts. Where a signed-in
 * page is measured, signing in comes first, so that its downloads are not counted. Other checks
 * record request addresses themselves and compare names instead of sizes, to show that fonts,
 * editors or dashboard code are not fetched where they are not needed.
 */
import { gzipSync } from 'node:zlib'
import type { Page, Response } from 'playwright-core'
import { expect } from 'vitest'
import { journey, logIn, signIn } from './browser/journey'

/** The compressed size of a page's first load in kilobytes, and the number of files. */
async function firstLoad(page: Page, open: () => Promise<unknown>) {
  // Without its long timers, the page never goes on to what it loads some seconds later.
  await page.addInitScript(() => {
    const start = window.setTimeout
    // A wait of 999 ms still runs, while one of 1000 ms is dropped and returns 0, an id that no
    // real timer has, so clearing it does nothing.
    window.setTimeout = ((run: () => void, wait = 0) => (wait < 1000 ? start(run, wait) : 0)) as typeof start
  })
  const responses: Response[] = []
  page.on('response', (response) => {
    const isOurs = response.url().includes('/bundle/')
    const isCode = ['script', 'stylesheet'].includes(response.request().resourceType())
    if (isOurs && isCode && response.status() < 300) responses.push(response)
  })
  await open()
  await page.waitForLoadState('networkidle')
  // The copy fixes the set before the bodies are read, so a late response cannot make the file
  // count disagree with the sizes.
  const loaded = [...responses]
  const sizeOf = async (type: string) => {
    const loads = loaded.filter((response) => response.request().resourceType() === type)
    const bodies = await Promise.all(loads.map((response) => response.body()))
    // Each file is compressed on its own, as it would be sent. Two files of 2048 and 512 gzipped
    // bytes add up to 2.5; no files give 0.
    return bodies.reduce((total, body) => total + gzipSync(body).length / 1024, 0)
  }
  return { scripts: await sizeOf('script'), styles: await sizeOf('stylesheet'), files: loaded.length }
}

journey('the start page stays light', async ({ phone }) => {
  const { scripts, styles } = await firstLoad(phone, () => phone.goto('/index.html'))
  expect(scripts).toBeLessThan(60)
  expect(styles).toBeLessThan(35)
})

journey('the sign-up on the web asks its first question at once', async ({ phone }) => {
  const { scripts } = await firstLoad(phone, () => phone.goto('/signup'))
  expect(scripts).toBeLessThan(75)
})

journey(
  'guests get the website within the dashboard’s limits, and none of its editors',
  async ({ phone }) => {
    const fetched: string[] = []
    phone.on('request', (request) => fetched.push(request.url()))
    const { scripts, styles, files } = await firstLoad(phone, () => phone.goto('/site/anaandben'))
    await phone.getByRole('heading', { name: 'Welcome Family and Friends' }).waitFor()
    expect(files).toBeLessThan(10)
    expect(scripts).toBeLessThan(132)
    expect(styles).toBeLessThan(35)
    // The page already contains the cover and the design.
    expect(fetched.filter((address) => /get-modules|site_theme|-css\//.test(address))).toEqual([])
    // A capital must follow "Edit", so `EditPhoto-` matches but `Edition-` does not. `\w*` keeps
    // the match within the file name's first part, before any hyphen.
    expect(
      fetched.filter((address) => /\/bundle\/\w*(Edit[A-Z]|Editor|Toolbar|Controls|useForm)/.test(address)),
    ).toEqual([])
  },
)

journey('the further letters of the fonts are only loaded for names that have them', async ({ phone }) => {
  const further: string[] = []
  phone.on('request', (request) => {
    // Only the file name is kept, so that the pattern anchored with `^` below can match it.
    if (request.url().includes('-latin-ext-')) further.push(request.url().split('/').at(-1)!)
  })
  await signIn(phone)
  for (const path of ['/registry-app.html', '/classic-pages.html#edit/regitems', '/site/anaandben']) {
    await phone.goto(path)
    await phone.waitForLoadState('networkidle')
  }
  // This has to be checked before the name is saved: the "ł" in "Michał" is outside the basic
  // Latin range, and the list is never emptied.
  expect(further).toEqual([])

  await phone.goto('/registry-app.html#/edit/yournames')
  await phone.getByLabel('First name').first().fill('Michał')
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByText('Michał & Ben').waitFor()
  await phone.goto('/site/anaandben')
  await expect.poll(() => further).toContainEqual(expect.stringMatching(/^baskervville-/))
})

journey('the dashboard stays within twice an empty page', async ({ phone }) => {
  // The server's message is shown on the first visit.
  await Promise.all([phone.waitForResponse(/messages\/dismiss/), logIn(phone)])
  // From a blank page, the next `goto` loads a whole document. Between addresses that differ only
  // in their hash, the browser would stay in the same one and load nothing.
  await phone.goto('about:blank')
  const { scripts, styles, files } = await firstLoad(phone, () => phone.goto('/registry-app.html'))
  expect(files).toBeLessThan(20)
  expect(scripts).toBeLessThan(132)
  expect(styles).toBeLessThan(35)
})

journey('the gift list stays within the dashboard’s limits', async ({ phone }) => {
  await signIn(phone)
  const { scripts, styles, files } = await firstLoad(phone, async () => {
    await phone.goto('/classic-pages.html#edit/regitems')
    await phone
      .getByRole('button', { name: /^Move: / })
      .first()
      .waitFor()
  })
  expect(files).toBeLessThan(20)
  expect(scripts).toBeLessThan(132)
  expect(styles).toBeLessThan(35)
})

journey('the travel deals need only the start script, which is compiled in advance', async ({ phone }) => {
  await signIn(phone)
  const scripts: string[] = []
  phone.on('request', (request) => /\/bundle\/.*\.js$/.test(request.url()) && scripts.push(request.url()))
  await phone.goto('/registry-app.html#/travel-deals')
  await phone
    .getByRole('link', { name: /Get Deal/ })
    .first()
    .waitFor()

  // Strips the eight-character hash: `start-Ab12_x-9.js` gives `start`. The names keep the order
  // of `scripts`, which the index lookup below relies on. An address without such a hash makes the
  // test fail here.
  const names = scripts.map((address) => /([\w-]+)-[\w-]{8}\.js$/.exec(address)![1])
  expect(names.filter((name) => /Deals|Dashboard/.test(name!))).toEqual([])
  const start = await phone.request.get(scripts[names.indexOf('start')]!)
  expect(await start.text()).toMatch(/^\/\/# allFunctionsCalledOnLoad\n/)
})
