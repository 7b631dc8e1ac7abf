import type { Context } from 'hono'
import type { Couples } from '../../couples'
import { svg } from '../../design/motifs'
import { cardGraphics, GRAPHIC } from '../../print/cardGraphics'
import type { Order } from '../../print/printCards'
import { MEME_FOLDER } from '../../records/catalogues/memes'
import type { ServiceApp, ServiceEnv } from '../../app'
import { notFound } from '../answers'
import { asPicture } from '../pictures'
import { page } from '../publicPages'
import { originOf } from '../webForm'

const CARD_PICTURES = '/assets/img/registry-cards/'

/** Fonts and the PDF library are loaded with the first card. */
const printer = () => import('../../print/printCards')

const noSuchCard = (context: Context) =>
  context.html(
    page('No Such Card', 'Please go back to Wishvale and choose your card again.', 'table-card', ''),
    404,
  )

const asPdf = (context: Context, name: string, pdf: Uint8Array<ArrayBuffer>) =>
  context.body(pdf, 200, {
    'Content-Type': 'application/pdf',
    'Content-Disposition': `inline; filename="${name}.pdf"`,
  })

/** The cards are opened in a browser without a session, so their URL contains the couple's id. */
export function printCardRoutes(app: ServiceApp, couples: Couples): void {
  function orderOf(context: Context<ServiceEnv>): Order | undefined {
    const { userId, addQrCode } = context.req.query()
    const couple = couples.find(({ id, isClosed }) => !isClosed && String(id) === userId)
    return couple && { couple, origin: originOf(context), addQrCode: addQrCode === '1' }
  }

  app.get('/users/resources/get-registry-card-pdf', async (context) => {
    const { CARD_STYLES, registryCards } = await printer()
    const order = orderOf(context)
    const style = Number(context.req.query('style'))
    if (!order || !Number.isInteger(style) || style < 1 || style > CARD_STYLES) return noSuchCard(context)
    return asPdf(context, 'registry-cards', await registryCards(order, style))
  })

  app.get('/users/resources/get-pdf', async (context) => {
    const { imageId, stampId, borderId } = context.req.query()
    const order = orderOf(context)
    const image = order?.couple.images.find(({ id }) => String(id) === imageId)
    if (!order || !image) return noSuchCard(context)
    const upload = await app.request(`/_assets/images/uploaded/user_${image.userid}_${image.rid}_l.jpg`)
    const photo = new Uint8Array(await upload.arrayBuffer())
    const { saveTheDates } = await printer()
    return asPdf(
      context,
      'save-the-date',
      await saveTheDates(order, photo, Number(stampId), Number(borderId)),
    )
  })

  app.get(`${CARD_PICTURES}logo.svg`, (context) =>
    context.redirect('/assets/img/logo/logo-registered-primary-70.svg'),
  )
  cardGraphics.forEach((graphic, index) =>
    app.get(`${CARD_PICTURES}registry-graphic-${index + 1}.svg`, (context) =>
      asPicture(context, svg(GRAPHIC.width, GRAPHIC.height, graphic)),
    ),
  )

  app.get(`${MEME_FOLDER}:size/:file`, async (context) => {
    const { drawMemePicture } = await import('../../print/memePictures')
    const drawing = drawMemePicture(context.req.param('size'), context.req.param('file'))
    return drawing ? asPicture(context, drawing) : notFound(context)
  })
}
