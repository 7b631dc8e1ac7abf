import sharp from 'sharp'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

/** Every part of the photo has its own colour. The camera was held sideways. */
async function sidewaysPhoto(): Promise<Buffer> {
  const [width, height] = [1600, 1200]
  const pixels = Buffer.alloc(width * height * 3)
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++)
      pixels.set([(255 * x) / width, (255 * y) / height, 90], 3 * (y * width + x))
  }
  const photo = sharp(pixels, { raw: { width, height, channels: 3 } }).withMetadata({ orientation: 6 })
  return photo.jpeg({ quality: 95 }).toBuffer()
}

const coloursOf = (picture: Buffer) =>
  sharp(picture).removeAlpha().resize(6, 4, { fit: 'fill' }).raw().toBuffer()

journey('a photo is cut as the box showed it, also when the phone is turned meanwhile', async ({ phone }) => {
  await signIn(phone)
  await phone.goto('/classic-pages.html#edit/photos/add')
  const file = { name: 'US.JPG', mimeType: 'image/jpeg', buffer: await sidewaysPhoto() }
  await phone.locator('input[type=file]').setInputFiles(file)
  const box = phone.getByRole('application')
  await phone.getByRole('button', { name: 'Save', disabled: false }).waitFor()
  await phone.getByLabel('Zoom').fill('2')
  for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowUp']) await box.press(key)

  await phone.setViewportSize({ width: 844, height: 390 })
  // The picture must contain exactly the content of the box.
  await phone.addStyleTag({ content: 'nav, header { visibility: hidden } .window { outline: 0 !important }' })
  const shown = await coloursOf(await box.screenshot())
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.waitForURL(/#edit\/photos$/)

  const tile = phone.getByRole('link', { name: 'Photo 4' })
  const address = await tile.locator('img').evaluate((picture: HTMLImageElement) => picture.src)
  const stored = await coloursOf(await (await phone.request.get(address)).body())
  const differences = [...stored].map((value, index) => Math.abs(value - shown[index]!))
  expect(Math.max(...differences)).toBeLessThan(14)
})
