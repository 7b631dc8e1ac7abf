import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Context } from 'hono'
import { drawBrandCard } from '../pictures/brandCard'
import type { Couples } from '../couples'
import { drawPicture } from '../pictures/drawPicture'
import { classicBrands } from '../records/classic/classicBalance'
import type { ServiceApp } from '../app'

const PACKAGED = join(import.meta.dirname, '../../pages/public/images')
const PLAIN_PATH = /^[\w-]+(\/[\w-]+)*$/
const WEDDING_BANDS = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 19" fill="none" stroke-width="1.8">
<circle cx="8" cy="11.5" r="6.3" stroke="#1d7d80"/>
<circle cx="16" cy="11.5" r="6.3" stroke="#c48a6f"/>
<path d="M16 4.6 13.6 2 14.8.6h2.4L18.4 2Z" fill="#c48a6f"/>
</svg>`

const ARROW_UP = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 14 80" fill="none" stroke="#27749e" stroke-width="2.5" stroke-linecap="round">
<path d="M7 78V3M2 11 7 2l5 9"/>
</svg>`

export const asPicture = (context: Context, drawing: string) =>
  context.body(drawing, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' })

/** An illustration of the app, also available as a photo. */
async function packagedDrawing(path: string): Promise<string | undefined> {
  const name = path.replace(/\.\w+$/, '')
  if (!PLAIN_PATH.test(name)) return undefined
  return readFile(join(PACKAGED, `${name}.svg`), 'utf8').catch((error: NodeJS.ErrnoException) => {
    if (error.code === 'ENOENT') return undefined
    throw error
  })
}

const lastName = (path: string) => path.slice(path.lastIndexOf('/') + 1)

/** "giftcard-301.jpg" is the card of that brand, at any path. */
function drawNamed(name: string): string {
  const id = Number(/^giftcard-(\d+)\./.exec(name)?.[1])
  const brand = classicBrands.find((one) => one.id === id)
  return brand?.friendlyname ? drawBrandCard(id, brand.friendlyname) : drawPicture(name)
}

export function pictureRoutes(app: ServiceApp, couples: Couples): void {
  app.get('/assets/img/wedding-website/:name{.*ProfileAvatar.*}', (context) =>
    context.redirect('/assets/img/scenes/couple.svg'),
  )
  app.get('/assets/img/no_contact.jpeg', (context) => context.redirect('/assets/img/scenes/letters.svg'))
  app.get('/_assets/images/items/default_gift.png', (context) => context.redirect('/images/scenes/gifts.svg'))
  app.get('/assets/img/*', async (context) => {
    const path = context.req.path.slice('/assets/img/'.length)
    return asPicture(context, (await packagedDrawing(path)) ?? drawPicture(lastName(path)))
  })
  app.get('/assets/guests/Wedding_bands.svg', (context) => asPicture(context, WEDDING_BANDS))
  app.get('/assets/images/products/*', (context) => asPicture(context, drawPicture('giftcard')))
  app.get('/_assets/images/misc/urt_button_arrow.png', (context) => asPicture(context, ARROW_UP))
  app.get('/_assets/*', (context) => {
    const { path } = context.req
    const photo = couples.find((_, { uploads }) => uploads.has(path))?.uploads.get(path)
    if (!photo) return asPicture(context, drawNamed(lastName(path)))
    return context.body(photo, 200, { 'Content-Type': 'image/jpeg', 'Cache-Control': 'max-age=3600' })
  })
}
