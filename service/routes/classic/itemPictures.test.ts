/*
 * Tests item pictures through the service's own routes: upload, view, crop, then list.
 * `openService` signs in and returns helpers that share one token, and each test opens its own
 * service. The picture is made in memory, so no image file is needed.
 */
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { createService } from '../../service'

const sunset = await sharp({ create: { width: 800, height: 600, channels: 3, background: '#c96f63' } })
  .jpeg()
  .toBuffer()

function openService() {
  const service = createService()
  const Authorization = `Bearer ${service.signIn().token}`
  // A body turns the request into a POST. The headers default to the session's token, so passing
  // `{}` is the way to ask without a session.
  const ask = async (path: string, body?: BodyInit, headers: HeadersInit = { Authorization }) =>
    service.fetch(
      new Request(new URL(path, 'http://localhost'), { method: body ? 'POST' : 'GET', body, headers }),
    )
  const upload = async (file: File) => {
    const body = new FormData()
    body.set('photos[]', file)
    const reply = (await (await ask('/SendInfo/itemphoto?j=1', body)).json()) as {
      data: { files: [{ name: string; url: string }] }
    }
    return reply.data.files[0]
  }
  const cut = async (temp_id_crop: string, x_crop: number) => {
    // Shown 400 wide, the 800 by 600 picture is 300 high. The square therefore fills its height,
    // and `x_crop` can go from 0 to 100 before it leaves the picture.
    const numbers = { zoom_width: 400, newwidth_crop: 300, newheight_crop: 300, x_crop, y_crop: 0 }
    const body = new URLSearchParams({ temp_id_crop })
    for (const [name, value] of Object.entries(numbers)) body.set(name, String(value))
    return (await (await ask('/users/resources/items/item-image', body)).json()) as { error: string | null }
  }
  // Returns the matches, not the addresses: the address is the element at index 1 of a match.
  const uploaded = async () => [
    ...(await (await ask('/GetItemImagesUploaded.xml')).text()).matchAll(/url="([^"]+)"/g),
  ]
  return { ask, upload, cut, uploaded }
}

it('crops an uploaded picture for items once, even if the same request is repeated', async () => {
  const { ask, upload, cut, uploaded } = openService()
  const { name, url } = await upload(new File([new Uint8Array(sunset)], 'sunset.jpg'))
  expect((await ask(url)).status).toBe(200)
  // The requests run one after the other. The second 50 repeats the first, so three successful
  // crops leave two pictures.
  for (const x of [50, 50, 100]) expect((await cut(name, x)).error).toBeNull()
  const pictures = await uploaded()
  expect(pictures).toHaveLength(2)
  // Measures the delivered picture instead of relying on the reply. A crop of 300 by 300 comes out
  // as 400 by 400 pixels.
  const picture = await sharp(await (await ask(pictures[0]![1]!)).arrayBuffer()).metadata()
  expect([picture.width, picture.height]).toEqual([400, 400])
})

it('rejects text files and crops outside the picture, and needs a session', async () => {
  const { ask, upload, cut, uploaded } = openService()
  // The name ends in `.jpg` but the content is text, so this fails only if the content is
  // examined. A rejected upload is recognised by its empty name.
  expect(await upload(new File(['hello'], 'hello.jpg'))).toMatchObject({ name: '' })
  const { name } = await upload(new File([new Uint8Array(sunset)], 'sunset.jpg'))
  expect((await cut(name, 2000)).error).toBeTruthy()
  expect((await cut('unknown', 0)).error).toBeTruthy()
  // The second upload worked but was never cropped, so this also checks that waiting pictures are
  // not listed.
  expect(await uploaded()).toEqual([])
  expect((await ask('/GetItemImagesUploaded.xml', undefined, {})).status).toBe(401)
})
