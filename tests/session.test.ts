/*
 * Signs in and out on the start page, and checks where the app leads when a log-in is refused,
 * when the service or the network fails, and when it is opened from outside. Prepared answers are
 * set up before the load that is to meet them. Groups that provoke failures use a `journey`
 * extended with the errors they expect.
 */
import { describe, expect } from 'vitest'
import { journey, logIn } from './journey'
import { prepareAnswer } from './serviceControl'

/**
 * Runs inside the page through `evaluate`, so it can use nothing else from here. Without a stored
 * token it gives null.
 */
const token = () => localStorage.getItem('token')

describe('signing in', () => {
  const refused = journey.extend({ expectedErrors: ['401'] })
  refused('says what is wrong, keeps what was typed and then lets the couple in', async ({ phone }) => {
    await phone.goto('/index.html')
    await phone.getByRole('button', { name: 'Log In' }).click()
    const email = phone.getByLabel('E-mail Address')
    const password = phone.getByRole('textbox', { name: 'Password' })
    const submit = phone.locator('form').getByRole('button', { name: 'Log In' })
    const dialog = phone.getByRole('alertdialog')
    // `abc` is one character short of the four that its message asks for, while `not this one` is
    // long enough and meets a different refusal.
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
    // The address is not typed again: the log-in works only if the field has kept it from the last
    // attempt.
    await password.fill('honeymoon')
    await submit.click()
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })

  journey('lasts over a reload and a new start, until the couple signs out', async ({ phone }) => {
    await logIn(phone)
    await phone.reload()
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await phone.goto('/index.html')
    // While the session lasts, the start page leads on to the app without a log-in.
    await phone.waitForURL(/registry-app\.html/)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await phone.keyboard.press('Escape')
    await phone.getByRole('button', { name: /Account/ }).click()
    await phone.getByText('Sign Out').click()
    await phone.waitForURL(/index\.html/)
    await phone.getByRole('button', { name: 'Log In' }).waitFor()
    expect(await phone.evaluate(token)).toBeNull()
  })
})

describe('when the service is out of reach', () => {
  const failing = journey.extend({ expectedErrors: ['500', '401', 'Cannot load', 'Request failed'] })

  failing('a failed start offers to try again', async ({ phone }) => {
    await logIn(phone)
    // Prepared after the log-in, which might otherwise use up the single failure. `times: 1` lets
    // the request made by Retry succeed.
    await prepareAnswer(phone, { path: '/our-registry', status: 500, times: 1 })
    await phone.reload()
    await phone.getByText("Sorry, we can't connect.").waitFor()
    await phone.getByRole('button', { name: 'Retry' }).click()
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })

  failing('an ended session leads back to the start page', async ({ phone }) => {
    await logIn(phone)
    // Swaps the token for one that the service does not accept. Leaving the app is not enough: the
    // token must be gone as well, or the start page could lead straight back.
    await phone.evaluate(() => localStorage.setItem('token', 'an old one'))
    await phone.reload()
    await phone.waitForURL(/index\.html/)
    await phone.getByRole('button', { name: 'Log In' }).waitFor()
    expect(await phone.evaluate(token)).toBeNull()
  })

  const offline = journey.extend({ expectedErrors: ['ERR_INTERNET_DISCONNECTED', 'Network Error'] })
  offline('the page says so and comes back as it was', async ({ phone }) => {
    await logIn(phone)
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
    await phone.context().setOffline(true)
    await phone.getByText('Sorry... no network connection').waitFor()
    await phone.context().setOffline(false)
    // Nothing is reloaded here, so the message has to disappear by itself when the connection
    // returns.
    await phone.getByText('Sorry... no network connection').waitFor({ state: 'hidden' })
    await phone.getByRole('heading', { name: /Ana/ }).waitFor()
  })
})

describe('ways into the app', () => {
  journey('an old version is asked to update', async ({ phone }) => {
    // Has to come before the start page is opened, because nothing loads it a second time. The
    // version is given in parts, here 99.0.0.
    await prepareAnswer(phone, {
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
    // The part after `/our-registry` becomes the hash, so `/our-registry/travel-deals?from=mail`
    // ends at `#/travel-deals`. The `$` makes sure that the query is dropped.
    await phone.waitForURL(/#\/travel-deals$/)
  })
})
