import sharp from 'sharp'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'
import { holdRequests } from '@tests/browser/serviceControl'

journey(
  'a new gift gets a picture of the couple’s own, and Back on the way loses nothing',
  async ({ phone }) => {
    const saves: string[] = []
    phone.on('request', (request) => {
      if (request.url().includes('add-custom-item')) saves.push(request.postData() ?? '')
    })
    const buffer = await sharp({ create: { width: 900, height: 600, channels: 3, background: '#1d7d80' } })
      .jpeg()
      .toBuffer()
    const name = phone.getByLabel('What would you like?')
    async function upload() {
      await phone.getByRole('button', { name: 'Add a photo' }).click()
      await phone.getByRole('button', { name: 'Upload' }).click()
      await phone
        .locator('input[type=file]')
        .setInputFiles({ name: 'us.jpg', mimeType: 'image/jpeg', buffer })
      await phone.waitForURL(/custom\/edit_image$/)
    }

    await signIn(phone)
    await phone.goto('/classic-pages.html#edit/regitems/add')
    await phone.getByRole('heading', { level: 1 }).waitFor()
    await phone.evaluate(() => void (location.hash = 'edit/regitems/add/custom'))
    await name.fill('Treehouse')
    await phone.getByLabel('How many?').fill('2')
    await phone.getByLabel('Price of one').fill('90')
    await upload()
    for (const hash of [/add_image$/, /select$/, /custom$/]) {
      await phone.goBack()
      await phone.waitForURL(hash)
    }
    expect(await name.inputValue()).toBe('Treehouse')

    await upload()
    await phone.getByRole('button', { name: 'Save' }).click()
    await phone.getByRole('button', { name: 'Your pictures: 1' }).click()
    const release = await holdRequests(phone, '**/add-custom-item')
    const save = phone.getByRole('button', { name: 'Save' })
    await save.tap()
    const { x, y } = (await save.boundingBox())!
    for (let taps = 0; taps < 2; taps++) await phone.touchscreen.tap(x + 20, y + 20)
    release()
    await phone.waitForURL(/#edit\/regitems$/)
    await phone.getByText('Treehouse').waitFor()
    expect(saves).toEqual([
      expect.stringMatching(/item_image_id=9001.*txt_item_name=Treehouse.*txt_item_req=2/),
    ])
  },
)
