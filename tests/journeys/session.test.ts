import type { Page } from 'playwright-core'
import { describe, expect } from 'vitest'
import { alertFrom, journey, logIn, sendLogIn } from '@tests/browser/journey'
import { holdRequests, mockResponse } from '@tests/browser/serviceControl'

const token = () => localStorage.getItem('token')

/**
 * The greeting is visible before the data has loaded, so this waits for the progress. Messages are disabled, because
 * they would cover the page.
 */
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
  journey(
    'says what is wrong, keeps what was typed and then lets the couple in',
    async ({ phone, expectedErrors }) => {
      expectedErrors.push('401')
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
    },
  )

  journey(
    'is not possible where the browser blocks cookies, and says so',
    async ({ phone, expectedErrors }) => {
      expectedErrors.push('SecurityError', 'RefusedError')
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
      const message = await alertFrom(phone, () => sendLogIn(phone))
      expect(message).toContain('Your browser blocks cookies')

      for (const page of ['/signup-wizard.html', '/signup.html']) {
        await phone.goto(page)
        await phone.getByText('Your browser blocks cookies').waitFor()
      }
    },
  )

  journey('works on a page whose scripts a new release has removed', async ({ phone, expectedErrors }) => {
    expectedErrors.push('LogInPanel')
    // The new page cannot load the script at first either. Each page requests it twice.
    let failures = 4
    await phone.route('**/LogInPanel-*.js', (route) => (failures-- > 0 ? route.abort() : route.fallback()))
    await phone.goto('/')
    await phone.getByRole('button', { name: 'Log In' }).click()
    await phone.getByLabel('E-mail Address').waitFor()
  })

  journey('survives a reload and a restart, until the couple signs out', async ({ phone }) => {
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

journey(
  'an open page saves nothing for a couple that signs in on a second tab',
  async ({ phone, expectedErrors }) => {
    expectedErrors.push('RefusedError')
    await logIn(phone)
    await phone.goto('/classic-pages.html#edit/greeting')
    const greeting = phone.getByRole('textbox', { name: 'Greeting' })
    await greeting.fill('Welcome to Ana and Ben')
    await phone.evaluate(() => localStorage.clear())
    const second = await phone.context().newPage()
    await logIn(second, 'pounds@example.com')
    await phone.getByRole('button', { name: 'Save' }).click()
    await phone.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click()
    await phone.getByRole('button', { name: /Isla/ }).waitFor()
    expect(await greeting.inputValue()).toMatch(/^We are so happy/)
  },
)

describe('a two-factor sign-in', () => {
  journey(
    'stays on the code page until the code is accepted, and then lasts',
    async ({ phone, expectedErrors }) => {
      expectedErrors.push('403')
      const asked: string[] = []
      phone.on('request', (request) => asked.push(request.url()))
      await phone.request.post('/local-service/reset', { data: { challenge: 'SMS' } })
      await logIn(phone)
      await phone.waitForURL(/tfa-challenge$/)
      const codePage = phone.getByRole('heading', { level: 1 })
      await codePage.waitFor()
      await phone.evaluate(() => location.assign('#/gifts'))
      await expect.poll(() => phone.url()).toMatch(/tfa-challenge$/)
      await phone.goto('/classic-pages.html#edit/regitems', { waitUntil: 'commit' })
      await phone.waitForURL(/tfa-challenge$/)
      await codePage.waitFor()
      expect(asked.filter((address) => address.includes('/users/resources/'))).toEqual([])

      await phone.getByLabel('Digit 1').click()
      await phone.keyboard.type('123456')
      await phone.waitForURL(/classic-pages\.html#edit\/regitems$/)
      // A cold start has the token only.
      await phone.context().clearCookies()
      await phone.goto('/index.html')
      await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    },
  )
})

describe('when the server is out of reach', () => {
  journey.beforeEach(({ expectedErrors }) => {
    expectedErrors.push('500', '401', 'Cannot load', 'Request failed')
  })

  journey('a failed start offers to try again', async ({ phone }) => {
    await logIn(phone)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    // The first is sent before the scripts have loaded. After its failure, the page sends another one.
    await mockResponse(phone, { path: '/our-registry', status: 500, times: 2 })
    await phone.reload()
    await phone.getByText("Sorry, we can't connect.").waitFor()
    await phone.getByRole('button', { name: 'Retry' }).click()
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })

  journey('an ended session leads back to the start page', async ({ phone }) => {
    await logIn(phone)
    await phone.evaluate(() => localStorage.setItem('token', 'an old one'))
    await phone.reload()
    await phone.waitForURL(/index\.html/)
    await phone.getByText('your session has ended').waitFor()
    expect(await phone.evaluate(token)).toBeNull()
  })

  journey('the page says so and comes back as it was', async ({ phone, expectedErrors }) => {
    expectedErrors.push('ERR_INTERNET_DISCONNECTED', 'Network Error')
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

  journey(
    'a link opens its screen after the log-in, also with a wrong password first and a code',
    async ({ phone, expectedErrors }) => {
      expectedErrors.push('401', '403', '419')
      await phone.request.post('/local-service/reset', { data: { challenge: 'SMS' } })
      await phone.goto('/OurRegistry#gifts/item/8115')
      await alertFrom(phone, () => sendLogIn(phone, 'ana@example.com', 'not this one'))
      // After a night, the CSRF token of the page has expired.
      await phone.context().clearCookies()
      await sendLogIn(phone)
      await phone.getByLabel('Digit 1').click()
      await phone.keyboard.type('123456')
      await phone.waitForURL(/#gifts\/item\/8115$/)
      await phone.getByRole('heading', { name: 'Gifts Received' }).waitFor()
    },
  )

  journey('a deep link that arrives while the first screen loads is not lost', async ({ phone }) => {
    const release = await holdRequests(phone, '**/Dashboard-*.js')
    await Promise.all([phone.waitForResponse('**/our-registry'), logIn(phone)])
    // Once the page has nothing left to do, its router has started and waits for the script.
    await phone.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve)))
    await phone.evaluate(() => (location.hash = '#/edit/yournames'))
    release()
    await phone.getByRole('heading', { name: 'Your Names' }).waitFor()
  })
})
