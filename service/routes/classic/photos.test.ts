import sharp from 'sharp'
import { expect, it } from 'vitest'
import type { SlideshowPhoto } from '@/shell/records/classicPhotos'
import { createService } from '../../service'

function openService() {
  const service = createService()
  const headers = { Authorization: `Bearer ${service.signIn().token}` }
  async function post(path: string, fields: [string, string | Blob][]) {
    const body = new FormData()
    for (const [name, value] of fields) body.append(name, value)
    const reply = await service.fetch(
      new Request(`http://localhost${path}`, { method: 'POST', headers, body }),
    )
    return (await reply.json()) as unknown
  }
  const picture = async (address: string) =>
    sharp(await (await service.fetch(new Request(address, { headers }))).arrayBuffer())
  return { service, post, picture }
}

/** Red above blue when displayed. The camera was held sideways. */
async function sidewaysPhoto(width: number, height: number): Promise<File> {
  const half = { width: height / 2, height: width, channels: 3 } as const
  const blue = await sharp({ create: { ...half, background: 'blue' } })
    .png()
    .toBuffer()
  const photo = sharp({ create: { ...half, width: height, background: 'red' } })
    .composite([{ input: blue, left: height / 2, top: 0 }])
    .withMetadata({ orientation: 6 })
  return new File([new Uint8Array(await photo.jpeg().toBuffer())], 'us.jpg')
}

const address = ({ urlPrefix, urlImageId }: SlideshowPhoto, size = 'l') =>
  `${urlPrefix}${urlImageId}_${size}.jpg`

it.each([
  ['a sideways photo', 1200, 1600],
  ['a panorama', 4000, 600],
  ['a tiny picture', 30, 20],
])('crops %s as displayed, with new URLs', async (_, width, height) => {
  const { post, picture } = openService()
  const { slides, files } = (await post('/SendInfo/photoupload?j=1', [
    ['photos[]', await sidewaysPhoto(width, height)],
  ])) as { slides: SlideshowPhoto[]; files: { id: number }[] }
  const uploaded = slides.at(-1)!
  expect(uploaded.id).toBe(files[0]?.id)

  // The lower half of a photo that is displayed with a width of 300 pixels.
  const shownHeight = (300 * height) / width
  const cropped = (await post('/SendInfo/editphoto?j=1', [
    ['operation', 'crop'],
    ['editphoto', String(uploaded.id)],
    ['zoom_width', '300'],
    ['crop_width', '300'],
    ['crop_height', String(shownHeight / 2)],
    ['crop_x_offset', '0'],
    ['crop_y_offset', String(shownHeight / 2)],
  ])) as SlideshowPhoto[]
  expect(cropped).toHaveLength(slides.length)
  expect(address(cropped.at(-1)!)).not.toBe(address(uploaded))
  const large = await picture(address(cropped.at(-1)!))
  const { dominant } = await large.stats()
  expect([dominant.r < 30, dominant.b > 200]).toEqual([true, true])
  const size = await large.metadata()
  expect(size.width / size.height).toBeCloseTo((2 * width) / height, 0)
})

it('rejects a text file with the name of a photo', async () => {
  const { service, post } = openService()
  const text = new File(['Dear diary'], 'us.jpg')
  expect(await post('/SendInfo/photoupload?j=1', [['photos[]', text]])).toMatchObject({ files: [{}] })
  expect(await post('/SendInfo/updatephotoupload?j=1', [['photos[]', text]])).toEqual({
    files: [{ name: '', url: '' }],
  })
  expect(service.couple.images).toHaveLength(3)
})

it('keeps what a new order leaves out', async () => {
  const { service, post } = openService()
  await post('/SendInfo/editphoto?j=1', [
    ['operation', 'reorder'],
    ['editphoto[]', '602'],
    ['editphoto[]', '603'],
  ])
  expect(service.couple.images.map(({ id }) => id)).toEqual([602, 603, 601])
})

it('deletes a photo by the id from before its crops', async () => {
  const { service, post } = openService()
  const editLast = (operation: string, id = service.couple.images.at(-1)!.id) =>
    post('/SendInfo/editphoto?j=1', [
      ['operation', operation],
      ['editphoto', String(id)],
      ['zoom_width', '300'],
      ['crop_width', '90'],
      ['crop_height', '60'],
      ['crop_x_offset', '0'],
      ['crop_y_offset', '0'],
    ])
  const [, , shownOnOtherPhone] = service.couple.images
  await editLast('crop')
  await editLast('crop')
  expect(service.couple.images).toHaveLength(3)
  await editLast('delete', shownOnOtherPhone!.id)
  expect(service.couple.images.map(({ id }) => id)).toEqual([603, 601])
})
