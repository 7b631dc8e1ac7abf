import sharp from 'sharp'
import { expect, it } from 'vitest'
import { drawPicture } from '../../pictures/drawPicture'
import { sectionOf } from '../../records/website'
import { createService } from '../../service'

const wholeWidth = { top_left_x: '0', top_left_y: '82', bottom_right_x: '1200', bottom_right_y: '718' }

async function upload(fields: Record<string, string | File>) {
  const service = createService()
  const body = new FormData()
  for (const [name, value] of Object.entries({ module_key: 'COVER', ...wholeWidth, ...fields }))
    body.set(name, value)
  const headers = { Authorization: `Bearer ${service.signIn().token}` }
  const { status } = await service.fetch(
    new Request('http://localhost/users/resources/site-images', { method: 'POST', headers, body }),
  )
  async function sizeOf(address = '') {
    const reply = await service.fetch(new Request(`http://localhost${address}`))
    const { width, height } = await sharp(await reply.arrayBuffer()).metadata()
    return [width, height]
  }
  return { status, sizeOf, cover: sectionOf(service.couple.website, 'COVER').draft_module_data! }
}

it('serves a ready-made cover cut and in its sizes, keeps it whole too, and takes no title from "undefined"', async () => {
  const image = new File([drawPicture('lake')], 'blob')
  const { cover, sizeOf } = await upload({ image, overlay_text: 'undefined', opacity: '0' })
  expect(await sizeOf(cover.module_image_urls?.tablet)).toEqual([1400, 742])
  expect(await sizeOf(cover.module_image_urls?.original)).toEqual([2400, 1600])
  expect([cover.message, cover.module_image_overlay_opacity]).toEqual([undefined, 0])
})

it.each<[string, Record<string, string | File>]>([
  ['what is no picture', { image: new File(['<script>'], 'us.jpg') }],
  ['the id of no picture of theirs', { image_id: '77' }],
  ['a cut outside the picture', { image_id: '501', top_left_x: '-5' }],
])('refuses %s', async (_, fields) => {
  const { status, cover } = await upload(fields)
  expect([status, cover.module_image_id]).toEqual([422, 501])
})
