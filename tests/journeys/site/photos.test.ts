/*
 * Uploads a generated photo as the cover, zooms and moves it with simulated fingers, saves, and
 * then loads the website without cookies to inspect the delivered image. The photo is half red and
 * half blue, so the colours of the delivered pixels tell which part was cut out. The second
 * gesture starts from the zoom that the first one leaves behind.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

type Spot = [x: number, y: number]

/** Twelve megapixels, stored sideways like photos of a phone that was held upright. Red above blue when displayed. */
async function uprightPhoto() {
  // Red of 2000 × 3000 and 2000 blue columns to its right make 4000 × 3000 stored pixels.
  // Orientation 6 has them turned a quarter clockwise for display, so the left, red half comes out
  // on top of a 3000 × 4000 photo.
  const half = { width: 2000, height: 3000, channels: 3, background: '#f00' } as const
  const wide = await sharp({ create: half }).extend({ right: 2000, background: '#00f' }).jpeg().toBuffer()
  const buffer = await sharp(wide).withMetadata({ orientation: 6 }).toBuffer()
  return { name: 'us.jpg', mimeType: 'image/jpeg', buffer }
}

/** Simulates a gesture with several fingers, each from its start to its end. */
async function swipe(page: Page, ...fingers: [from: Spot, to: Spot][]) {
  const screen = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove', part: number) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: fingers.map(([[x, y], [toX, toY]], id) => ({
        id,
        x: x + (toX - x) * part,
        y: y + (toY - y) * part,
      })),
    })
  await touch('touchStart', 0)
  for (let step = 1; step <= 10; step++) await touch('touchMove', step / 10)
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

journey('the couple frames a cover with their fingers, and guests get just that cut', async ({ phone }) => {
  await signIn(phone)
  await phone.goto('/registry-app.html#/site/cover')
  await phone.locator('#module_cover').getByRole('button', { name: 'Edit' }).tap()
  await phone.getByRole('button', { name: 'Change Photo' }).tap()
  await phone.locator('#photo-editor-file-input').setInputFiles(await uprightPhoto())
  const frame = (await phone.getByRole('application').boundingBox())!
  const [x, y] = [frame.x + frame.width / 2, frame.y + frame.height / 2]
  await swipe(
    phone,
    [
      [x - 30, y],
      [x - 60, y],
    ],
    [
      [x + 30, y],
      [x + 60, y],
    ],
  )
  // The fingers start 60 pixels apart and end 120 apart, hence a zoom of 2.
  expect(Number(await phone.getByLabel('Zoom').inputValue())).toBeCloseTo(2, 1)
  // Dragging down brings more of the upper, red half into the frame.
  await swipe(phone, [
    [x, y],
    [x, y + 150],
  ])
  await phone.getByLabel('Title').fill('We are getting married')
  await phone.getByRole('button', { name: 'Save' }).tap()
  await phone.getByText('Cover changes saved').waitFor()

  await phone.context().clearCookies()
  const [photo] = await Promise.all([
    phone.waitForResponse(/uploaded\/site\/[\da-f-]+_\w\.jpg/),
    phone.goto('/site/anaandben'),
  ])
  await phone.getByRole('heading', { name: 'We are getting married' }).waitFor()
  const cover = sharp(await photo.body())
  // A precision of -1 accepts heights less than 5 pixels away from 742.
  expect(await cover.metadata()).toMatchObject({ width: 1400, height: expect.closeTo(742, -1) })
  // The lowest red and the highest blue value speak for all pixels, so even a thin strip of the
  // lower half would fail.
  const [red, , blue] = (await cover.stats()).channels
  expect(red!.min).toBeGreaterThan(200)
  expect(blue!.max).toBeLessThan(50)
})
