import type { Page } from 'playwright-core'
import { describe, expect } from 'vitest'
import { alertFrom, journey, logIn } from '@tests/browser/journey'
import { bearerOf, mockResponse } from '@tests/browser/serviceControl'

const token = () => localStorage.getItem('token')

/** On the web site the session is a cookie and nothing else. */
async function openSignedIn(page: Page, path: string) {
  await page.request.post('/login/mobile', { form: { username: 'ana@example.com', password: 'honeymoon' } })
  return page.goto(path)
}

/** The greeting stands before anything has loaded; this waits for the rest, and lets no message cover it. */
async function arrive(page: Page): Promise<void> {
  await mockResponse(page, {
    path: '/users/resources/users/*/user_messages',
    body: { data: { user_messages: [] } },
  })
  await logIn(page)
  await page.getByText('100%').waitFor()
  await page.waitForLoadState('networkidle')
}

describe('signing in', () => {
  const refused = journey.extend({ expectedErrors: ['401'] })
  refused('says what is wrong, keeps what was typed and then lets the couple in', async ({ phone }) => {
    await phone.goto('/index.html')
    await phone.getByRole('button', { name: 'Log In' }).click()
    const email = phone.getByLabel('E-mail Address')
    const password = phone.getByRole('textbox', { name: 'Password' })
    const submit = phone.locator('form').getByRole('button', { name: 'Log In' })
    const dialog = phone.getByRole('alertdialog')
    for (const [name, secret, message] of [
      ['ana@example', 'honeymoon', 'Please use a proper e-mail address.'],
      ['ana@example.com', 'abc', 'Please use at least four characters'],
      ['ana@example.com', 'not this one', 'There was an error, please try again.'],
    ] as const) {
      await email.fill(name)
      await password.fill(secret)
      await submit.click()
      await dialog.getByText(message).waitFor()
      await dialog.getByRole('button').click()
      expect(await email.inputValue()).toBe(name)
    }
    await password.fill('honeymoon')
    await submit.click()
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })

  const blocked = journey.extend({ expectedErrors: ['SecurityError', 'RefusedError'] })
  blocked('is not possible where the browser blocks cookies, and says so', async ({ phone }) => {
    await phone.addInitScript(() => {
      for (const name of ['localStorage', 'sessionStorage']) {
        Object.defineProperty(window, name, {
          configurable: true,
          get() {
            throw new DOMException('Access is denied for this document.', 'SecurityError')
          },
        })
      }
    })
    await phone.goto('/index.html')
    await phone.getByRole('button', { name: 'Log In' }).click()
    await phone.getByLabel('E-mail Address').fill('ana@example.com')
    await phone.getByRole('textbox', { name: 'Password' }).fill('honeymoon')
    const message = await alertFrom(phone, () =>
      phone.locator('form').getByRole('button', { name: 'Log In' }).click(),
    )
    expect(message).toContain('Your browser blocks cookies')
  })

  journey('lasts over a reload and a new start, until the couple signs out', async ({ phone }) => {
    await arrive(phone)
    await phone.reload()
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await phone.goto('/index.html')
    await phone.waitForURL(/registry-app\.html/)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await phone.getByRole('button', { name: /Account/ }).click()
    await phone.getByText('Sign Out').click()
    await phone.waitForURL(/index\.html/)
    await phone.getByRole('button', { name: 'Log In' }).waitFor()
    expect(await phone.evaluate(token)).toBeNull()
  })
})

describe('signing out', () => {
  const lossy = journey.extend({ expectedErrors: ['ERR_FAILED', '500', '401', 'Cannot load'] })
  const hasCookie = async (page: Page) => (await page.context().cookies()).length > 0
  const startPage = (page: Page) => page.getByRole('button', { name: 'Log In' }).waitFor()

  async function signOut(page: Page) {
    await page
      .getByRole('button', { name: /Account/ })
      .first()
      .click()
    await page.getByText('Sign Out').click()
    await startPage(page)
  }

  lossy('holds when its request is lost, and reaches the server later', async ({ phone }) => {
    await logIn(phone, 'classic@example.com')
    await phone.goto('/registry-app.html#/travel-deals')
    await phone.context().route('**/logout', (route) => route.abort())
    await signOut(phone)
    for (const address of ['registry-app.html', 'classic-pages.html#edit/regitems', 'payment-setup.html']) {
      await phone.goto(address, { waitUntil: 'commit' })
      await startPage(phone)
    }
    expect(await hasCookie(phone)).toBe(true)
    await phone.context().unrouteAll()
    await phone.reload()
    await expect.poll(() => hasCookie(phone), { timeout: 10_000 }).toBe(false)
  })

  lossy('that never arrived does not end the next couple’s session', async ({ phone }) => {
    await logIn(phone)
    await phone.goto('/registry-app.html#/travel-deals')
    await phone.context().route('**/logout', (route) => route.abort())
    await signOut(phone)
    await logIn(phone, 'pounds@example.com')
    await phone.getByRole('heading', { name: /Isla/ }).waitFor()
  })

  lossy('from the road-block leaves no way back in', async ({ phone }) => {
    await logIn(phone)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await mockResponse(phone, { path: '/our-registry', status: 500, times: 1 })
    await phone.reload()
    await phone.getByRole('button', { name: 'Sign Out & Try Again' }).click()
    await startPage(phone)
    await expect.poll(() => hasCookie(phone), { timeout: 10_000 }).toBe(false)
    await phone.goBack({ waitUntil: 'commit' })
    await phone.waitForURL(/index\.html/)
    await startPage(phone)
  })

  lossy('on the web site leaves nothing of the couple to go back to', async ({ desktop }) => {
    await logIn(desktop)
    await desktop.goto('/our-registry/travel-deals')
    await signOut(desktop)
    await desktop.goBack({ waitUntil: 'commit' })
    await startPage(desktop)
    expect(await desktop.content()).not.toContain('ana@example.com')
  })

  for (const path of ['/our-registry/travel-deals', '/OurRegistry?screenhash=edit/greeting']) {
    lossy(`on ${path} holds when its request is lost`, async ({ desktop }) => {
      await openSignedIn(desktop, path)
      await desktop.context().route('**/logout', (route) => route.abort())
      await signOut(desktop)
      const asked: string[] = []
      desktop.on('request', (request) => asked.push(request.url()))
      await desktop.goBack({ waitUntil: 'commit' })
      await startPage(desktop)
      expect(await hasCookie(desktop)).toBe(true)

      await desktop.context().unrouteAll()
      await desktop.goto(path, { waitUntil: 'commit' })
      await startPage(desktop)
      expect(await hasCookie(desktop)).toBe(false)
      expect(asked.filter((address) => /\/(users|SendInfo)\//.test(address))).toEqual([])

      await openSignedIn(desktop, path)
      await desktop
        .getByRole('button', { name: /Account/ })
        .first()
        .waitFor()
    })
  }
})

describe('a session that has ended on the web site', () => {
  const ended = journey.extend({ expectedErrors: ['401', 'Error'] })

  async function saveGreeting(page: Page) {
    await page.getByRole('textbox', { name: 'Greeting' }).fill('Welcome!')
    await page.getByRole('button', { name: 'Save' }).click()
  }

  ended('leads to the log-in', async ({ desktop }) => {
    const page = await openSignedIn(desktop, '/our-registry/travel-deals')
    expect(page?.headers()['cache-control']).toBe('no-store')
    await desktop.waitForLoadState('networkidle')
    await desktop.context().clearCookies()
    await desktop.getByRole('link', { name: 'Dashboard' }).first().click()
    await desktop.getByRole('button', { name: 'Log In' }).waitFor()
  })

  ended('does so from a classic page too, each time', async ({ desktop }) => {
    desktop.on('dialog', (question) => void question.accept())
    for (let times = 0; times < 2; times++) {
      await openSignedIn(desktop, '/OurRegistry?screenhash=edit/greeting')
      await desktop.context().clearCookies()
      await saveGreeting(desktop)
      await desktop.getByRole('button', { name: 'Log In' }).waitFor()
    }
  })

  ended('waits for a couple that stays with its unsaved text, and then leads there', async ({ desktop }) => {
    const questions: string[] = []
    desktop.on('dialog', (question) => {
      questions.push(question.type())
      void (questions.length === 1 ? question.dismiss() : question.accept())
    })
    await openSignedIn(desktop, '/our-registry/edit/yournames')
    await desktop.getByRole('textbox', { name: 'First name' }).first().fill('Anouk')
    await desktop.context().clearCookies()
    await desktop.getByRole('button', { name: 'Save' }).click()
    await desktop.getByText('You must be signed in to make changes.').waitFor()
    await desktop.getByRole('link', { name: 'Travel Deals' }).click()
    await desktop.getByRole('button', { name: 'Log In' }).waitFor()
    expect(questions).toEqual(['beforeunload', 'confirm'])
  })

  ended('loads the page afresh only once', async ({ desktop }) => {
    let loads = 0
    desktop.on('request', (request) => request.isNavigationRequest() && loads++)
    await mockResponse(desktop, { path: '/users/resources/travel-deals', status: 401 })
    await openSignedIn(desktop, '/our-registry/travel-deals')
    await expect.poll(() => loads, { timeout: 10_000 }).toBe(2)
    await desktop.waitForLoadState('networkidle')
    expect(loads).toBe(2)
  })
})

describe('a two-factor sign-in', () => {
  const challenged = journey.extend({ expectedErrors: ['403'] })
  challenged('stays on the code page until the code is accepted, and then lasts', async ({ phone }) => {
    const asked: string[] = []
    phone.on('request', (request) => asked.push(request.url()))
    await phone.request.post('/local-service/reset', { data: { challenge: 'SMS' } })
    await logIn(phone)
    await phone.waitForURL(/tfa-challenge$/)
    const codePage = phone.getByRole('heading', { level: 1 })
    await codePage.waitFor()
    await phone.evaluate(() => location.assign('#/gifts'))
    await expect.poll(() => phone.url(), { timeout: 10_000 }).toMatch(/tfa-challenge$/)
    await phone.goto('/classic-pages.html#edit/regitems', { waitUntil: 'commit' })
    await phone.waitForURL(/tfa-challenge$/)
    await codePage.waitFor()
    expect(asked.filter((address) => address.includes('/users/resources/'))).toEqual([])

    await phone.request.post('/login/tfa', { data: { code: '123456' }, headers: await bearerOf(phone) })
    // A cold start has the token only.
    await phone.context().clearCookies()
    await phone.goto('/index.html')
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })
})

describe('when the server is out of reach', () => {
  const failing = journey.extend({ expectedErrors: ['500', '401', 'Cannot load', 'Request failed'] })

  failing('a failed start offers to try again', async ({ phone }) => {
    await logIn(phone)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await mockResponse(phone, { path: '/our-registry', status: 500, times: 1 })
    await phone.reload()
    await phone.getByText("Sorry, we can't connect.").waitFor()
    await phone.getByRole('button', { name: 'Retry' }).click()
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })

  failing('an ended session leads back to the start page', async ({ phone }) => {
    await logIn(phone)
    await phone.evaluate(() => localStorage.setItem('token', 'an old one'))
    await phone.reload()
    await phone.waitForURL(/index\.html/)
    await phone.getByRole('button', { name: 'Log In' }).waitFor()
    expect(await phone.evaluate(token)).toBeNull()
  })

  const offline = journey.extend({ expectedErrors: ['ERR_INTERNET_DISCONNECTED', 'Network Error'] })
  offline('the page says so and comes back as it was', async ({ phone }) => {
    await arrive(phone)
    await phone.context().setOffline(true)
    await phone.getByText('Sorry... no network connection').waitFor()
    await phone.context().setOffline(false)
    await phone.getByText('Sorry... no network connection').waitFor({ state: 'hidden' })
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })
})

describe('ways into the app', () => {
  journey('an old version is asked to update', async ({ phone }) => {
    await mockResponse(phone, {
      path: '/registry-app/supported-version',
      body: { data: { version: ['99', '0', '0'] } },
    })
    await phone.goto('/index.html')
    await phone.getByText('Upgrade to the newest version of the Wishvale app.').waitFor()
  })

  journey('a link from outside opens its screen', async ({ phone }) => {
    await logIn(phone)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await phone.evaluate(() =>
      window.dispatchEvent(
        new CustomEvent('phone:link', {
          detail: 'https://www.wishvale.example/our-registry/travel-deals?from=mail',
        }),
      ),
    )
    await phone.waitForURL(/#\/travel-deals$/)
  })

  journey('a link that comes while the first screen is on its way is not lost', async ({ phone }) => {
    let letThrough!: () => void
    const held = new Promise<void>((resolve) => (letThrough = resolve))
    await phone.route('**/Dashboard-*.js', (route) => held.then(() => route.continue()))
    await Promise.all([phone.waitForResponse('**/our-registry'), logIn(phone)])
    // The router starts a moment after the reply.
    await phone.waitForTimeout(300)
    await phone.evaluate(() => (location.hash = '#/edit/yournames'))
    letThrough()
    await phone.getByRole('heading', { name: 'Your Names' }).waitFor()
  })
})
