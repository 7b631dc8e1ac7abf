import type { Context } from 'hono'
import { drawPicture } from '../../pictures/drawPicture'
import { removeOwnCover, applyOwnCover } from '../../records/classic/pageDesign'
import type { Couple } from '../../records/couple'
import { keepWaitingPicture } from '../../records/itemPictures'
import { cropPhoto, deletePhoto, keepPhoto, slideshowOf, sortPhotos } from '../../records/photos'
import type { ServiceApp, ServiceEnv } from '../../app'
import { asPhoto, bytesOf, keepUpload } from '../../pictures/uploads'
import { fieldsOf, refuse } from '../answers'
import { originOf } from '../webForm'

const UPLOADS = '/_assets/images/uploaded'
const COVER_WIDTH = 2200
const MESSAGE_WIDTH = 1200

type Source = Uint8Array | undefined

const uploaded = async (context: Context<ServiceEnv>): Promise<Source> =>
  bytesOf((await fieldsOf(context))['photos[]'])

/** Nothing is loaded from the internet. The picture is drawn from its name, as in the list of choices. */
async function imported(context: Context<ServiceEnv>): Promise<Source> {
  const { url } = await fieldsOf(context)
  return URL.canParse(String(url)) ? Buffer.from(drawPicture(String(url).split('/').at(-1)!)) : undefined
}

/** Stores a picture that is not part of the slideshow. */
async function keepPicture(couple: Couple, source: Source, folder: string, width: number) {
  const photo = source && (await asPhoto(source, { width }).catch(() => undefined))
  if (!photo) return undefined
  const name = crypto.randomUUID()
  const path = `${UPLOADS}/${folder}/${name}.jpg`
  keepUpload(couple, path, photo)
  return { name, path }
}

async function addToSlideshow(context: Context<ServiceEnv>, source: Source) {
  const { couple } = context.var
  const photo = source && (await keepPhoto(couple, source))
  if (photo) couple.images.push(photo)
  const slides = slideshowOf(couple, originOf(context))
  return {
    id: photo?.id,
    url: photo && `${slides.at(-1)!.urlPrefix}${slides.at(-1)!.urlImageId}_l.jpg`,
    slides,
  }
}

async function putOnCover(context: Context<ServiceEnv>, source: Source) {
  const { couple } = context.var
  const picture = await keepPicture(couple, source, 'covers', COVER_WIDTH)
  if (!picture) return refuse(context, { photo: ['The cover must be a picture under 5MB.'] })
  const customcover = {
    ...couple.classic.designselection.customcover,
    id: couple.uploads.size,
    url: originOf(context) + picture.path,
    position: 50,
  }
  couple.classic.designselection.customcover = customcover
  return context.json({ customcover })
}

async function keepForMessage(context: Context<ServiceEnv>, source: Source) {
  const picture = await keepPicture(context.var.couple, source, 'updates', MESSAGE_WIDTH)
  const file = picture ? { name: picture.name, url: originOf(context) + picture.path } : { name: '', url: '' }
  return context.json({ files: [file] })
}

async function keepForItem(context: Context<ServiceEnv>) {
  const source = await imported(context)
  const picture = source && (await keepWaitingPicture(context.var.couple, source))
  return { files: [picture ? { ...picture, url: originOf(context) + picture.url } : { name: '', url: '' }] }
}

/** Uploading, importing and cropping pictures on the classic pages. */
export function classicPhotoRoutes(app: ServiceApp): void {
  app.post('/SendInfo/photoupload', async (context) => {
    const { slides, ...file } = await addToSlideshow(context, await uploaded(context))
    return context.json({ files: [file], slides })
  })
  app.post('/SendInfo/photoexternal', async (context) => {
    const { id, slides } = await addToSlideshow(context, await imported(context))
    return context.json({ id, slides })
  })
  app.post('/SendInfo/coverupload', async (context) => putOnCover(context, await uploaded(context)))
  app.post('/SendInfo/coverexternal', async (context) => putOnCover(context, await imported(context)))
  app.post('/SendInfo/itemimagesexternal', async (context) => context.json(await keepForItem(context)))
  app.post('/users/resources/items/item-image-temp', async (context) =>
    context.json({ data: await keepForItem(context) }),
  )
  app.post('/SendInfo/updatephotoupload', async (context) => keepForMessage(context, await uploaded(context)))
  app.post('/BridgeSubmit/photoupdateexternal', async (context) =>
    keepForMessage(context, await imported(context)),
  )

  app.post('/SendInfo/editphoto', async (context) => {
    const { couple } = context.var
    const body = await context.req.parseBody({ all: true })
    const { operation, editphoto, ...fields } = body
    if (operation === 'reorder') sortPhotos(couple, [body['editphoto[]'] ?? []].flat())
    if (operation === 'delete') deletePhoto(couple, editphoto)
    if (operation === 'crop') {
      const cut = {
        left: Number(fields.crop_x_offset),
        top: Number(fields.crop_y_offset),
        width: Number(fields.crop_width),
        height: Number(fields.crop_height),
      }
      const isCut = await cropPhoto(couple, editphoto, cut, Number(fields.zoom_width)).catch(() => false)
      if (!isCut) return refuse(context, { editphoto: ['This part of the photo cannot be cut out.'] })
    }
    return context.json(slideshowOf(couple, originOf(context)))
  })

  app.post('/SendInfo/setcovercrop', (context) => {
    const { designselection } = context.var.couple.classic
    const position = Number(context.req.query('pos'))
    if (!designselection.customcover || !(position >= 0 && position <= 100)) {
      return refuse(context, { pos: ['The cover has no such place.'] })
    }
    applyOwnCover(context.var.couple, position)
    return context.json(designselection)
  })
  app.post('/SendInfo/clearcover', (context) => {
    removeOwnCover(context.var.couple)
    return context.json(context.var.couple.classic.designselection)
  })
}
