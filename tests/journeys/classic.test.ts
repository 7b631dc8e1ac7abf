import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'
import { layoutShift } from '@tests/browser/layoutShift'

journey('a classic screen and the registry app lead to each other and back', async ({ phone }) => {
  await signIn(phone)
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

journey('Back skips classic URLs that only redirect', async ({ phone }) => {
  await signIn(phone)
  await phone.goto('/registry-app.html#/gifts')
  await phone.getByRole('button', { name: /Account/ }).click()
  await phone.getByRole('link', { name: 'Settings' }).click()
  await phone.waitForURL(/registry-app\.html#\/edit\/contact-information$/)
  await phone.goBack()
  await phone.waitForURL(/registry-app\.html#\/gifts$/)
})

journey('Back skips the tabs that redirect to their first screen', async ({ phone }) => {
  await signIn(phone)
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
  const devTools = await phone.context().newCDPSession(phone)
  /**
   * Taps twice. At the second tap, the next step is visible, with its button in the same place. An animation prevents
   * that it is pressed. The animation is paused, so that the second tap is never too late on a slow machine.
   */
  const goOn = async (nextStep: Locator) => {
    const button = phone.getByRole('button', { name: 'Continue' })
    // The same animation has to end on this step first.
    await button.tap({ trial: true })
    await devTools.send('Animation.setPlaybackRate', { playbackRate: 0 })
    const { x, y } = (await button.boundingBox())!
    await button.tap()
    await nextStep.waitFor()
    await phone.touchscreen.tap(x + 20, y + 20)
    await devTools.send('Animation.setPlaybackRate', { playbackRate: 1 })
  }

  await signIn(phone, 'setup@example.com')
  await phone.goto('/classic-pages.html')
  await phone.getByLabel('When is your wedding?').fill('2027-06-12')
  const notSure = phone.getByLabel('We’re not sure yet')
  await goOn(notSure)
  // The destination has the focus. The error for an empty field must not move the check box before the tap hits it.
  await notSure.check()
  const bankAccount = phone.getByText('My Bank Account')
  await goOn(bankAccount)
  await bankAccount.click()
  await goOn(phone.getByRole('heading', { name: /gift card/i }))
  await phone.waitForURL(/#setup\/giftcards$/)
  await phone.goBack()
  await phone.waitForURL(/#setup\/giftcards$/)
  await phone.getByRole('button', { name: 'Continue' }).click()
  await phone.waitForURL(/#design$/)
  expect(signups).toEqual([expect.stringContaining('wp_agree=1')])
})

journey('nothing jumps when a screen of the web site comes late', async ({ phone }) => {
  await signIn(phone)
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
