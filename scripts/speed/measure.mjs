// `npm run speed`: first loads on a slow phone, beside a bare page with the same libraries and styles; the same pages
// opened once more and later; and changes from tab to tab that load another page.
// In the second load Chromium also stores the compiled scripts, which takes it up to a quarter of the time. Later loads
// use them, until the next release.
// It takes five minutes. FULL=1 takes 20: nine rounds in place of three, and every round with the later loads and the
// changes of tabs. For differences below a tenth, only that is exact enough.
// DESKTOP=1 takes a wide window, SLOW_LINE=1 a poor mobile network.
// `npm run speed -- "gift list"` measures only the screens that are named.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { chromium } from 'playwright-core'
import { build, createBuilder, loadConfigFromFile, preview } from 'vite'
import { findChromium, installChromium } from '../chromium.mjs'

const IS_FULL = Boolean(process.env.FULL)
const ROUNDS = IS_FULL ? 9 : 3
const SLOWDOWN = 4
const SETTLES = 1500
const DEVICE = process.env.DESKTOP
  ? { viewport: { width: 1280, height: 800 } }
  : { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true }
/** 1.6 Mbit/s down, 750 kbit/s up; in milliseconds and bytes a second. */
const SLOW_LINE = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000 }

/** A screen counts as loaded when an element that matches the selector contains a text that matches the pattern. */
const allScreens = [
  ['bare page', 'bare/bare.html', 'h1', 'Bare page'],
  ['start page', 'index.html', 'button', 'Log In'],
  ['guests’ website', 'site/anaandben', '#module_cover', ''],
  ['sign-up', 'signup-wizard.html', 'h1', ''],
  ['older sign-up', 'signup.html', 'h1', ''],
  ['classic page', 'classic-pages.html#edit/contact/email_prefs', 'label', 'Travel'],
  ['gift list', 'classic-pages.html#edit/regitems', '.row-line', 'Flights'],
  ['travel deals', 'registry-app.html#/travel-deals', '.deals > *', ''],
  ['dashboard, greeting', 'registry-app.html', 'h1', 'Welcome'],
  ['dashboard, numbers', 'registry-app.html', '.wv-figure', '[1-9]'],
]
/** The screen on which a change of tabs starts, and the index of the tab in the bar. */
const tabChanges = [
  ['dashboard to gift list', 'registry-app.html', 2, '.row-line', 'Flights'],
  ['gift list to dashboard', 'classic-pages.html#edit/regitems', 1, 'h1', 'Welcome'],
]
/** After this time, the files of the other page are loaded. */
const IDLE = 5000
const named = process.argv.slice(2)
const screens = allScreens.filter(([name], index) => !index || !named.length || named.includes(name))

/** Runs in the page before its own scripts. It records the time itself, because polling would slow the page down. */
function watch([selector, pattern]) {
  if (window !== window.top) return
  window.shift = 0
  new PerformanceObserver((list) => {
    for (const { value } of list.getEntries()) window.shift += value
  }).observe({ type: 'layout-shift' })
  const isThere = () => [...document.querySelectorAll(selector)].some((one) => one.textContent.match(pattern))
  const tell = () => console.info(`shown after ${performance.now()}`)
  // A high-priority task that is posted in a frame runs right after that frame was rendered.
  const look = () =>
    isThere() ? window.scheduler.postTask(tell, { priority: 'user-blocking' }) : requestAnimationFrame(look)
  requestAnimationFrame(look)
}

async function openPhone(browser, baseURL, sign) {
  const context = await browser.newContext({ baseURL, ...DEVICE })
  const reply = await context.request.post('/login/mobile', {
    form: { username: 'ana@example.com', password: 'honeymoon' },
  })
  // The app needs a token for its changes; a cookie alone is not enough.
  const { data } = await reply.json()
  await context.addInitScript((token) => localStorage.setItem('token', token), data.token)
  const page = await context.newPage()
  await page.addInitScript(watch, sign)
  const devTools = await context.newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  if (process.env.SLOW_LINE) await devTools.send('Network.emulateNetworkConditions', SLOW_LINE)
  return page
}

/** The time from an action to the screen of the page that it opens. */
async function timeOf(page, open) {
  const [shown] = await Promise.all([
    page.waitForEvent('console', (line) => line.text().startsWith('shown after')),
    open(),
  ]).catch((cause) => {
    throw new Error(`${page.url()} never showed its screen`, { cause })
  })
  return Number(shown.text().split(' ').at(-1))
}

async function load(browser, baseURL, [, address, ...sign], isRepeated) {
  const page = await openPhone(browser, baseURL, sign)
  const open = () => page.goto(address, { waitUntil: 'commit' })
  const time = await timeOf(page, open)
  await page.waitForTimeout(SETTLES)
  const shift = await page.evaluate(() => window.shift)
  async function openAgain() {
    await page.goto('about:blank')
    const again = await timeOf(page, open)
    await page.waitForTimeout(SETTLES)
    return again
  }
  const repeated = isRepeated ? { again: await openAgain(), later: await openAgain() } : {}
  await page.context().close()
  return { time, shift, ...repeated }
}

async function changeTab(browser, baseURL, [, address, place, ...sign]) {
  const page = await openPhone(browser, baseURL, sign)
  const press = (tab) => page.$eval(`.top-tabs > :nth-child(${tab})`, (link) => link.click())
  await page.goto(address)
  await page.waitForTimeout(IDLE)
  const time = await timeOf(page, () => press(place))
  async function changeAgain() {
    await page.waitForTimeout(SETTLES)
    await Promise.all([page.waitForEvent('load'), press(3 - place)])
    await page.waitForTimeout(IDLE)
    return timeOf(page, () => press(place))
  }
  await changeAgain()
  const later = await changeAgain()
  await page.context().close()
  return { time, later }
}

/** Builds the bare page, with the app's styles and settings but without its optimisations. */
async function buildBarePage(outDir) {
  const { config } = await loadConfigFromFile({ command: 'build', mode: 'localhost' })
  await build({
    ...config,
    configFile: false,
    logLevel: 'error',
    root: import.meta.dirname,
    plugins: config.plugins.filter(({ name }) => !/^wishvale-(page-bundles|early-bars)$/.test(name)),
    build: { outDir, rolldownOptions: { input: join(import.meta.dirname, 'bare.html') } },
  })
}

/** Sends scripts and styles compressed, as a web server does. */
const compressed = {
  name: 'compressed',
  configurePreviewServer({ middlewares }) {
    middlewares.use((request, response, next) => {
      const [path, type] = /^\/(?:bare\/)?bundle\/[\w-]+\.(js|css)$/.exec(request.url) ?? []
      if (!path) return next()
      response.setHeader('Content-Type', type === 'js' ? 'text/javascript' : 'text/css')
      response.setHeader('Content-Encoding', 'gzip')
      response.end(gzipSync(readFileSync(join(outDir, path))))
    })
  },
}

/** Real photos, because the mock server's drawings take longer to render. */
async function photos(browser) {
  const page = await browser.newPage({ viewport: { width: 300, height: 225 } })
  await page.setContent(
    '<body style="background: repeating-radial-gradient(#8ac 0 7px, #fd9 9px 13px, #485 20px)">',
  )
  const photo = await page.screenshot({ type: 'jpeg' })
  await page.close()
  return {
    name: 'photos',
    enforce: 'pre',
    configurePreviewServer({ middlewares }) {
      middlewares.use((request, response, next) => {
        if (!/^\/_assets\/images\/.*\.jpg/.test(request.url)) return next()
        response.setHeader('Content-Type', 'image/jpeg')
        response.end(photo)
      })
    },
  }
}

const median = (values) => values.toSorted((one, other) => one - other)[values.length >> 1]

await installChromium()
console.log('Building the pages …')
const outDir = mkdtempSync(join(tmpdir(), 'wishvale-speed-'))
const options = { mode: 'localhost', logLevel: 'error', build: { outDir } }
const builder = await createBuilder(options)
await builder.buildApp()
await buildBarePage(join(outDir, 'bare'))
const browser = await chromium.launch({ executablePath: await findChromium() })
const server = await preview({
  ...options,
  plugins: [await photos(browser), process.env.SLOW_LINE && compressed],
  preview: { port: 0 },
})

// One screen after the other in each round, so that other work on the machine affects all of them equally.
const changes = named.length ? [] : tabChanges
const loads = screens.map(() => [])
const tabLoads = changes.map(() => [])
const address = server.resolvedUrls.local[0]
const steps = Array.from({ length: ROUNDS }, (_, round) => {
  const isWhole = IS_FULL || round === 0
  const ofScreen = (screen, index) => ({
    name: screen[0],
    seconds: isWhole ? 9 : 3,
    measure: async () => loads[index].push(await load(browser, address, screen, isWhole)),
  })
  const ofChange = (change, index) => ({
    name: change[0],
    seconds: 25,
    measure: async () => tabLoads[index].push(await changeTab(browser, address, change)),
  })
  return [...screens.map(ofScreen), ...(isWhole ? changes.map(ofChange) : [])]
}).flat()

const secondsOf = (some) => some.reduce((sum, { seconds }) => sum + seconds, 0)
const startedAt = Date.now()
for (const [index, { name, measure }] of steps.entries()) {
  // The expected times fit a quiet machine. Those already measured correct them.
  const pace = index ? (Date.now() - startedAt) / 1000 / secondsOf(steps.slice(0, index)) : 1
  const minutes = Math.ceil((secondsOf(steps.slice(index)) * pace) / 60)
  console.log(`${index + 1} of ${steps.length}: ${name} (${minutes} min left)`)
  await measure()
}
await browser.close()
await server.close()
rmSync(outDir, { recursive: true })

const medianOf = (all, key) => median(all.map((one) => one[key]).filter((value) => value !== undefined))
const barePage = medianOf(loads[0], 'time')
/** For repeated loads, a page is compared with the start page, otherwise with the bare page. */
const comparedLoads = loads[screens.findIndex(([name]) => name === 'start page')] ?? loads[0]
const [againBase, laterBase] = ['again', 'later'].map((key) => medianOf(comparedLoads, key))
const ratio = (time, base) => Number((time / base).toFixed(1))

console.table(
  screens.map(([screen], index) => {
    const [time, again, later, shift] = ['time', 'again', 'later', 'shift'].map((key) =>
      medianOf(loads[index], key),
    )
    return {
      screen,
      ms: Math.round(time),
      'times the bare page': ratio(time, barePage),
      'once more, ms': Math.round(again),
      'times the start page': ratio(again, againBase),
      'later, ms': Math.round(later),
      'times the start page, later': ratio(later, laterBase),
      'layout shift': Number(shift.toFixed(3)),
    }
  }),
)
if (changes.length) {
  console.table(
    changes.map(([change], index) => {
      const [time, later] = ['time', 'later'].map((key) => medianOf(tabLoads[index], key))
      return {
        'change of tabs': change,
        'first, ms': Math.round(time),
        'later, ms': Math.round(later),
        'later, times the start page': ratio(later, laterBase),
      }
    }),
  )
}
