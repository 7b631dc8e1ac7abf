import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

const paper = (page: Page) =>
  page.locator('.wedding-site').evaluate((site) => getComputedStyle(site).backgroundColor)

journey(
  'three designs in a row end on the last, for the couple and for guests',
  async ({ phone, desktop }) => {
    await signIn(phone)
    await phone.goto('/registry-app.html#/site?theme=open')
    await phone.getByRole('button', { name: 'Garden Party' }).tap()
    await phone.getByText('Garden Party changes saved').waitFor()
    await phone.getByTitle('Colors').tap()
    await phone.getByRole('button', { name: 'Color scheme Pine over Sage' }).tap()
    await phone.getByRole('button', { name: 'Color scheme Gold over Midnight' }).tap()

    const midnight = 'rgb(20, 28, 46)'
    await expect.poll(() => paper(phone)).toBe(midnight)
    const bar = (await phone.getByRole('region', { name: 'Design' }).boundingBox())!
    expect((await phone.locator('#header-sticky').boundingBox())!.y).toBeCloseTo(bar.y + bar.height, -0.5)

    await desktop.goto('/site/anaandben')
    expect(await paper(desktop)).toBe(midnight)
    await desktop.getByRole('button', { name: 'Cart', exact: true }).click()
    expect(await desktop.getByRole('dialog').evaluate((cart) => getComputedStyle(cart).backgroundColor)).toBe(
      'rgb(34, 47, 74)',
    )
    await desktop.waitForFunction(() =>
      [...document.fonts].some(({ family, status }) => family.includes('Parisienne') && status === 'loaded'),
    )
  },
)

journey('a registry card turns over under the pointer while it has a back', async ({ desktop }) => {
  await signIn(desktop)
  await desktop.goto('/our-registry/share/print-cards/custom-registry-card')
  const card = desktop.getByRole('radiogroup').locator('label').first()
  const turn = () => card.locator('.sheet').evaluate((sheet) => getComputedStyle(sheet).transform)
  await card.hover()
  await expect.poll(turn).toMatch(/^matrix3d\(-1/)
  await desktop.getByLabel('Include QR code on the back').uncheck()
  await card.hover()
  await expect.poll(turn).toBe('none')
})
