import type { Page } from 'playwright-core'
import { describe, expect } from 'vitest'
import { journey, logIn, sendLogIn, signIn } from '@tests/browser/journey'
import { holdRequests, mockResponse } from '@tests/browser/serviceControl'

async function openSignedIn(page: Page, path: string) {
  await signIn(page)
  return page.goto(path)
}

describe('signing out', () => {
  journey.beforeEach(({ expectedErrors }) => {
    expectedErrors.push('ERR_FAILED', '500', '401', 'Cannot load')
  })

  const hasCookie = async (page: Page) => (await page.context().cookies()).length > 0
  /** Once the log-in is open, the page has two buttons with this name. */
  const startPage = (page: Page) => page.getByRole('button', { name: 'Log In' }).first().waitFor()

  async function signOut(page: Page) {
    await page
      .getByRole('button', { name: /Account/ })
      .first()
      .click()
    await page.getByText('Sign Out').click()
    await startPage(page)
  }

  journey('stays signed out if the request gets lost, and repeats it later', async ({ phone }) => {
    await signIn(phone, 'classic@example.com')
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
    await expect.poll(() => hasCookie(phone)).toBe(false)
  })

  journey('that never arrived does not end the next couple’s session', async ({ phone }) => {
    await signIn(phone)
    await phone.goto('/registry-app.html#/travel-deals')
    await phone.context().route('**/logout', (route) => route.abort())
    await signOut(phone)
    await logIn(phone, 'pounds@example.com')
    await phone.getByRole('heading', { name: /Isla/ }).waitFor()
  })

  journey('after the error page cannot be undone with Back', async ({ phone }) => {
    await logIn(phone)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    // The page sends a second request if the first one, sent before its scripts have loaded, fails.
    await mockResponse(phone, { path: '/our-registry', status: 500, times: 2 })
    await phone.reload()
    await phone.getByRole('button', { name: 'Sign Out & Try Again' }).click()
    await startPage(phone)
    await expect.poll(() => hasCookie(phone)).toBe(false)
    await phone.goBack({ waitUntil: 'commit' })
    await phone.waitForURL(/index\.html/)
    await startPage(phone)
  })

  journey('on the web site, Back does not show the couple’s data again', async ({ desktop }) => {
    await signIn(desktop)
    await desktop.goto('/our-registry/travel-deals')
    await signOut(desktop)
    await desktop.goBack({ waitUntil: 'commit' })
    await startPage(desktop)
    expect(await desktop.content()).not.toContain('ana@example.com')
  })

  for (const path of ['/our-registry/travel-deals', '/OurRegistry?screenhash=edit/greeting']) {
    journey(`on ${path} holds when its request is lost`, async ({ desktop }) => {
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
  journey.beforeEach(({ expectedErrors }) => {
    expectedErrors.push('401', 'Error')
  })

  const saysWhy = (page: Page) => page.getByText('You have been logged out').waitFor()

  async function saveGreeting(page: Page) {
    await page.getByRole('textbox', { name: 'Greeting' }).fill('Welcome!')
    await page.getByRole('button', { name: 'Save' }).click()
  }

  journey('leads to the log-in', async ({ desktop }) => {
    const page = await openSignedIn(desktop, '/our-registry/travel-deals')
    expect(page?.headers()['cache-control']).toBe('no-store')
    const dashboard = desktop.getByRole('link', { name: 'Dashboard' }).first()
    await dashboard.waitFor()
    // A request of the open screen would lead there first.
    const release = await holdRequests(desktop, '**/*')
    await desktop.context().clearCookies()
    await dashboard.click()
    release()
    await saysWhy(desktop)
  })

  journey('does so from a classic page too, each time', async ({ desktop }) => {
    desktop.on('dialog', (question) => void question.accept())
    for (let times = 0; times < 2; times++) {
      await openSignedIn(desktop, '/OurRegistry?screenhash=edit/greeting')
      await desktop.context().clearCookies()
      await saveGreeting(desktop)
      await saysWhy(desktop)
    }
  })

  journey('can be replaced by a new one, also if the page was opened anew', async ({ desktop }) => {
    await desktop.goto('/?signin=true')
    for (let times = 0; times < 2; times++) {
      await sendLogIn(desktop)
      await desktop.getByRole('heading', { name: /Ana/ }).waitFor()
      await desktop.context().clearCookies()
      await desktop.reload()
    }
  })

  journey('is not looked for once the account is closed', async ({ desktop }) => {
    await logIn(desktop)
    await desktop.goto('/our-registry/edit/contact/close-account')
    await desktop.getByLabel('Why are you closing').selectOption({ index: 1 })
    await desktop.getByRole('button', { name: 'Close my account' }).click()
    await desktop.getByRole('link', { name: 'Sign Up' }).click({ trial: true })
  })

  journey(
    'waits for a couple that stays with its unsaved text, and then leads there',
    async ({ desktop }) => {
      const questions: string[] = []
      desktop.on('dialog', (question) => {
        questions.push(question.type())
        void (questions.length === 1 ? question.dismiss() : question.accept())
      })
      await openSignedIn(desktop, '/our-registry/edit/yournames')
      await desktop.getByRole('textbox', { name: 'First name' }).first().fill('Anouk')
      await desktop.context().clearCookies()
      await desktop.getByRole('button', { name: 'Save' }).click()
      await desktop.getByText('Your session has ended. Please log in again.').waitFor()
      await desktop.getByRole('link', { name: 'Travel Deals' }).click()
      await saysWhy(desktop)
      expect(questions).toEqual(['confirm', 'confirm'])
    },
  )

  journey('reloads the page only once', async ({ desktop }) => {
    let loads = 0
    let refusals = 0
    desktop.on('request', (request) => request.isNavigationRequest() && loads++)
    desktop.on('response', (response) => response.status() === 401 && refusals++)
    await mockResponse(desktop, { path: '/users/resources/travel-deals', status: 401 })
    await openSignedIn(desktop, '/our-registry/travel-deals')
    await expect.poll(() => refusals).toBe(2)
    await desktop.waitForLoadState('networkidle')
    expect(loads).toBe(2)
  })
})
