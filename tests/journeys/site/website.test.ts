/*
 * Follows a couple's website from both sides: the couple moves and edits a section, looks at the
 * preview and sets a password, and guests open the result, even with storage blocked. Clearing the
 * cookies turns the couple's phone into a guest's. Where a position matters, it is measured from
 * the elements' boxes, so it depends on how far the page has scrolled.
 */
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, logIn, signIn } from '@tests/browser/journey'
import { bearerOf } from '@tests/browser/serviceControl'

/**
 * Measures from the top of the viewport, in whole pixels. The element must be visible: without a
 * box there is null, and reading `y` from it throws.
 */
const edges = async (element: Locator) => {
  const { y, height } = (await element.boundingBox())!
  return { top: Math.round(y), bottom: Math.round(y + height) }
}

async function openEditor(page: Page, path: string) {
  await signIn(page)
  await page.goto(`/registry-app.html#${path}`)
}

journey(
  'the couple arrives at a section, moves it under their finger and edits it for guests',
  async ({ phone }) => {
    await openEditor(phone, '/site/wedding-date')
    const date = phone.locator('#module_wedding_date')
    const header = phone.locator('#header-sticky')
    // The distance from the header's lower edge to the section's upper edge. With the header
    // ending at 56 and the section starting at 57 it is 1, which still counts as touching.
    const gap = async () => Math.abs((await edges(date)).top - (await edges(header)).bottom)
    await expect.poll(gap).toBeLessThan(2)

    await date.getByRole('button', { name: 'Move up' }).tap()
    // The `+` matches only once the greeting directly follows the date, so the gap is measured
    // after the move and not before it.
    await phone.locator('#module_wedding_date + #module_greeting').waitFor()
    expect(await gap()).toBeLessThan(2)

    await date.getByRole('button', { name: 'Edit' }).tap()
    await phone.getByLabel('Date', { exact: true }).fill('2031-05-04')
    await phone.getByRole('button', { name: 'Save' }).tap()
    await phone.getByText('Wedding Date changes saved').waitFor()

    await phone.context().clearCookies()
    await phone.goto('/wedding/anaandben')
    await date.getByText('Sunday, May 4, 2031').waitFor()
    expect(await phone.locator('#module_wedding_date + #module_greeting').count()).toBe(1)
    expect(await phone.locator('#module_toolbar').count()).toBe(0)
  },
)

journey('the dashboard previews the website, also before it has an address', async ({ desktop }) => {
  await logIn(desktop, 'new@example.com')
  await desktop.getByRole('dialog').waitFor()
  await desktop.keyboard.press('Escape')
  await desktop.mouse.wheel(0, 400)
  const preview = desktop.frameLocator('iframe[title="Website preview"]')
  await preview.getByRole('heading', { name: 'Mia & Leo' }).first().waitFor()
  await preview.getByRole('heading', { name: 'When' }).waitFor()
})

journey(
  'guests enter the page password, and again once it has changed',
  async ({ phone, desktop, expectedErrors }) => {
    expectedErrors.push('403')
    await logIn(desktop)
    // Requests sent with `desktop.request` bypass the app's scripts, so the couple's headers are
    // handed over explicitly.
    const headers = await bearerOf(desktop)
    const protect = (password: string) =>
      desktop.request.post('/users/updatePassword', { form: { usepw: '1', password }, headers })
    async function enter(password: string) {
      await phone.getByLabel('Password').fill(password)
      await phone.getByRole('button', { name: 'Enter' }).tap()
    }

    await protect('ferry')
    await phone.goto('/site/anaandben')
    await enter('boat')
    await phone.getByText('That is not the password.').waitFor()
    await enter('ferry')
    await phone.getByText('Chapel on the Point').waitFor()
    // The phone has been let in with the old password by now, and a mere reload must ask for the
    // new one.
    await protect('umbrella')
    await phone.reload()
    await phone.getByLabel('Password').waitFor()
  },
)

journey('the website works for guests whose browser blocks storage', async ({ phone }) => {
  // Init scripts run before those of the page, so the app's very first access fails. Reading
  // `window.localStorage` itself throws, not just a call such as `getItem`.
  await phone.addInitScript(() => {
    for (const storage of ['localStorage', 'sessionStorage'])
      Object.defineProperty(window, storage, {
        get() {
          throw new DOMException('Access is denied', 'SecurityError')
        },
      })
  })
  await phone.goto('/site/anaandben')
  await phone.getByRole('button', { name: 'Registry', exact: true }).tap()
  await phone.getByRole('button', { name: 'Add to Cart' }).first().tap()
  await phone.getByText('Cart Total').waitFor()
})

journey('guests can search the whole page before they have scrolled', async ({ phone }) => {
  await phone.goto('/site/anaandben')
  await phone.getByRole('heading', { name: 'Guest Book' }).waitFor()
  // `waitFor` does not scroll, so the heading near the end has to be rendered while the page is
  // still at its top.
  expect(await phone.evaluate(() => scrollY)).toBe(0)
})
