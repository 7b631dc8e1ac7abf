import { gzipSync } from 'node:zlib'
import type { Page, Response } from 'playwright-core'
import { expect } from 'vitest'
import { journey, logIn } from './browser/journey'

/** What a page's first load brings, compressed, in kilobytes, and in how many files. */
async function firstLoad(page: Page, open: () => Promise<unknown>) {
  const loads: Promise<{ type: string; size: number }>[] = []
  page.on('response', (response) => {
    const type = response.request().resourceType()
    const isOurs = response.url().includes('/bundle/')
    if (!isOurs || !['script', 'stylesheet'].includes(type) || response.status() >= 300) return
    loads.push(response.body().then((body) => ({ type, size: gzipSync(body).length / 1024 })))
  })
  await open()
  await page.waitForLoadState('networkidle')
  const sum = (type: string, all: { type: string; size: number }[]) =>
    all.filter((load) => load.type === type).reduce((total, { size }) => total + size, 0)
  const all = await Promise.all(loads)
  return { scripts: sum('script', all), styles: sum('stylesheet', all), files: all.length }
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
    // The cover and the design come with the page.
    expect(fetched.filter((address) => /get-modules|site_theme|-css\//.test(address))).toEqual([])
    expect(
      fetched.filter((address) => /\/bundle\/\w*(Edit[A-Z]|Editor|Toolbar|Controls|useForm)/.test(address)),
    ).toEqual([])
  },
)

journey('the dashboard stays within twice an empty page', async ({ phone }) => {
  await logIn(phone)
  await phone.waitForLoadState('networkidle')
  const { scripts, styles, files } = await firstLoad(phone, () => phone.reload())
  expect(files).toBeLessThan(20)
  expect(scripts).toBeLessThan(132)
  expect(styles).toBeLessThan(35)
})

journey('the gift list stays within the dashboard’s limits', async ({ phone }) => {
  await logIn(phone)
  await phone.goto('about:blank')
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

journey('the travel deals bring nothing of the dashboard, and are compiled ahead', async ({ phone }) => {
  await logIn(phone)
  await phone.goto('about:blank')
  const scripts: Response[] = []
  phone.on('response', (response) => /\/bundle\/.*\.js$/.test(response.url()) && scripts.push(response))
  await phone.goto('/registry-app.html#/travel-deals')
  await phone
    .getByRole('link', { name: /Get Deal/ })
    .first()
    .waitFor()

  const scriptOf = (name: string) => scripts.find((script) => script.url().includes(`/bundle/${name}-`))
  expect(scriptOf('Dashboard')).toBeUndefined()
  for (const name of ['start', 'TravelDealsPage']) {
    const script = await phone.request.get(scriptOf(name)!.url())
    expect(await script.text()).toMatch(/^\/\/# allFunctionsCalledOnLoad\n/)
  }
})
