// `npm run speed`: first loads on a slow phone, beside a bare page with the same libraries and styles.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { build, preview } from 'vite'
import { findChromium } from '../chromium.mjs'

const ROUNDS = Number(process.env.ROUNDS) || 9
const SLOWDOWN = 4
const SETTLES = 1500

/** A screen is there when an element of the selector holds a text of the pattern. */
const screens = [
  ['bare page', 'bare/bare.html', 'h1', 'Bare page'],
  ['start page', 'index.html', 'button', 'Log In'],
  ['sign-up', 'signup-wizard.html', 'h1', ''],
  ['classic page', 'classic-pages.html#edit/contact/email_prefs', 'label', 'Travel'],
  ['travel deals', 'registry-app.html#/travel-deals', '.deals > *', ''],
  ['dashboard, greeting', 'registry-app.html', 'h1', 'Welcome'],
  ['dashboard, numbers', 'registry-app.html', '.wv-figure', '[1-9]'],
]

/** Runs in the page before its own scripts. */
function watch([selector, pattern]) {
  window.shift = 0
  new PerformanceObserver((list) => {
    for (const { value } of list.getEntries()) window.shift += value
  }).observe({ type: 'layout-shift' })
  window.shown = new Promise((resolve) => {
    const isThere = () =>
      [...document.querySelectorAll(selector)].some((one) => one.textContent.match(pattern))
    // A timer set in a frame fires once that frame is drawn.
    const look = () =>
      isThere() ? setTimeout(() => resolve(performance.now())) : requestAnimationFrame(look)
    requestAnimationFrame(look)
  })
}

async function load(browser, baseURL, [, address, ...sign]) {
  const viewport = { width: 390, height: 844 }
  const context = await browser.newContext({ baseURL, viewport, isMobile: true, hasTouch: true })
  await context.request.post('/login/mobile', {
    form: { username: 'ana@example.com', password: 'honeymoon' },
  })
  const page = await context.newPage()
  await page.addInitScript(watch, sign)
  const devTools = await context.newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await page.goto(address, { waitUntil: 'commit' })
  const shown = await page
    .waitForFunction(() => window.shown)
    .catch((cause) => {
      throw new Error(`${address} never showed ${sign[0]}`, { cause })
    })
  const time = await shown.jsonValue()
  await page.waitForTimeout(SETTLES)
  const shift = await page.evaluate(() => window.shift)
  await context.close()
  return { time, shift }
}

const median = (values) => values.toSorted((one, other) => one - other)[values.length >> 1]

const outDir = mkdtempSync(join(tmpdir(), 'wishvale-speed-'))
const options = { mode: 'localhost', logLevel: 'error', build: { outDir } }
await build(options)
const bareOnly = {
  name: 'bare-page',
  config(config) {
    config.root = import.meta.dirname
    config.build.outDir = join(outDir, 'bare')
    config.build.rolldownOptions = { input: join(import.meta.dirname, 'bare.html') }
  },
}
await build({ ...options, plugins: [bareOnly] })
const server = await preview({ ...options, preview: { port: 0 } })
const browser = await chromium.launch({ executablePath: await findChromium() })

// In turns, so that a busy moment of the machine slows every screen alike.
const loads = screens.map(() => [])
for (let round = 0; round < ROUNDS; round++) {
  for (const [index, screen] of screens.entries()) {
    loads[index].push(await load(browser, server.resolvedUrls.local[0], screen))
  }
}
await browser.close()
await server.close()
rmSync(outDir, { recursive: true })

const times = loads.map((all) => median(all.map(({ time }) => time)))
console.table(
  screens.map(([screen], index) => ({
    screen,
    ms: Math.round(times[index]),
    'times the bare page': Number((times[index] / times[0]).toFixed(1)),
    'layout shift': Number(median(loads[index].map(({ shift }) => shift)).toFixed(3)),
  })),
)
