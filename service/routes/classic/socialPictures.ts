import type { ServiceApp } from '../../app'
import { asPhoto, keepUpload } from '../../pictures/uploads'
import { fieldsOf } from '../answers'
import { markShared } from '../dashboard'
import { originOf } from '../webForm'

const FOLDER = '/_assets/images/uploaded/'

/** The couple's pictures for social networks. */
export function socialPictureRoutes(app: ServiceApp): void {
  app.post('/SendInfo/memeintent', async (context) => {
    const { imageid, stampid, borderid } = await fieldsOf(context)
    const [photo, stamp, frame] = [imageid, stampid, borderid].map((id) => Number(id) || undefined)
    context.var.couple.classic.memeIntention = { photo, stamp, frame }
    return context.json({})
  })

  /** Responds with the file name of the picture or with an error message. */
  app.post('/SendInfo/memegenerate', async (context) => {
    const { couple } = context.var
    const { imageid, stampid, borderid } = await fieldsOf(context)
    const image = couple.images.find(({ id }) => id === Number(imageid))
    if (!image) return context.text('Please choose a photo first.')
    const upload = await app.request(`${FOLDER}user_${image.userid}_${image.rid}_l.jpg`)
    const { socialPicture } = await import('../../print/printCards')
    const order = { couple, origin: originOf(context), addQrCode: false }
    const photo = new Uint8Array(await upload.arrayBuffer())
    const picture = await socialPicture(order, photo, [Number(stampid), Number(borderid)])
    const name = `meme_${couple.account.id}_${imageid}${stampid}${borderid}${Date.now()}.jpg`
    keepUpload(couple, FOLDER + name, await asPhoto(picture))
    return context.text(name)
  })

  app.post('/BridgeSubmit/shared', (context) => {
    markShared(context.var.couple)
    return context.json({})
  })
}
