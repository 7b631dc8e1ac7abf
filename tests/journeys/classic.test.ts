import { expect } from 'vitest'
import { journey, logIn } from '@tests/browser/journey'
import { layoutShift } from '@tests/browser/layoutShift'

journey('a classic screen and the registry app lead to each other and back', async ({ phone }) => {
  await logIn(phone)
  await phone.goto('/classic-pages.html#edit/partners')
  await phone.getByRole('button', { name: 'Account Settings' }).click()
  await phone.getByRole('link', { name: 'Your Names' }).click()
  await phone.waitForURL(/registry-app\.html#\/edit\/yournames$/)
  await phone.goBack()
  await phone.waitForURL(/classic-pages\.html#edit\/partners$/)
  await phone.getByRole('link', { name: 'Dash', exact: true }).click()
  await phone.waitForURL(/registry-app\.html/)
  await phone.goBack()
  await phone.waitForURL(/classic-pages\.html#edit\/partners$/)
})

journey('Back leads past a classic address that only passes the couple on', async ({ phone }) => {
  await logIn(phone)
  await phone.goto('/registry-app.html#/gifts')
  await phone.getByRole('button', { name: /Account/ }).click()
  await phone.getByRole('link', { name: 'Settings' }).click()
  await phone.waitForURL(/registry-app\.html#\/edit\/contact-information$/)
  await phone.goBack()
  await phone.waitForURL(/registry-app\.html#\/gifts$/)
})

journey('Back leads past the tabs that stand for their first screen', async ({ phone }) => {
  await logIn(phone)
  await phone.goto('/classic-pages.html#gifts')
  for (let taps = 0; taps < 2; taps++) {
    await phone.getByRole('link', { name: 'Registry', exact: true }).click()
    await phone.waitForURL(/#edit\/regitems$/)
  }
  await phone.getByRole('link', { name: 'Share', exact: true }).first().click()
  await phone.waitForURL(/registry-app\.html#\/share\/url$/)
  await phone.goBack()
  await phone.waitForURL(/#edit\/regitems$/)
  await phone.goBack()
  await phone.waitForURL(/#gifts$/)
})

journey('the first-run set-up leads an American couple to its registry, once', async ({ phone }) => {
  const signups: string[] = []
  phone.on('request', (request) => {
    if (request.url().includes('/SendInfo/signup')) signups.push(request.postData() ?? '')
  })
  /** Taps twice; by the second time the next step can be there, with its own button at the same place. */
  const goOn = async () => {
    const button = phone.getByRole('button', { name: 'Continue' })
    const { x, y } = (await button.boundingBox())!
    await button.tap()
    await phone.waitForTimeout(250)
    await phone.touchscreen.tap(x + 20, y + 20)
  }

  await logIn(phone, 'setup@example.com')
  await phone.goto('/classic-pages.html')
  await phone.getByLabel('When is your wedding?').fill('2027-06-12')
  await goOn()
  // The destination has the focus; leaving it empty must not move the box away from under the tap.
  await phone.getByLabel('We’re not sure yet').check()
  await goOn()
  await phone.getByText('My Bank Account').click()
  await goOn()
  await phone.waitForURL(/#setup\/giftcards$/)
  await phone.goBack()
  await phone.waitForURL(/#setup\/giftcards$/)
  await phone.getByRole('button', { name: 'Continue' }).click()
  await phone.waitForURL(/#design$/)
  expect(signups).toEqual([expect.stringContaining('wp_agree=1')])
})

journey('nothing jumps when a screen of the web site comes late', async ({ phone }) => {
  await logIn(phone)
  await phone.route('**/bundle/Greeting-*.js', async (route) => {
    await phone.getByRole('contentinfo').waitFor()
    await phone.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn))))
    await route.continue()
  })
  await phone.goto('/OurRegistry?screenhash=edit/greeting', { waitUntil: 'commit' })
  await phone.getByRole('textbox').first().waitFor()
  await phone.waitForLoadState('networkidle')
  expect(await layoutShift(phone)).toBeLessThan(0.05)
})
