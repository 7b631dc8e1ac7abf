/*
 * Offers a fixed list of stock pictures and takes uploads in two steps. An upload is first kept as
 * a waiting picture, whose name the page sends back as `temp_id_crop` together with the crop. The
 * cut picture then has an id and appears in the couple's list of uploads. A picture that cannot be
 * read or cut is reported in the reply's body, not by its status.
 */
import { stockPictures } from '../../records/catalogues/stockPictures'
import { cutItemPicture, itemPictureAddress, keepWaitingPicture } from '../../records/itemPictures'
import type { ServiceApp } from '../../app'
import { requireSession } from '../../session'
import { bytesOf } from '../../pictures/uploads'
import { fieldsOf } from '../answers'

const NO_PICTURE = 'This is no picture that we can read.'

/** The item pictures for the classic pages: stock pictures and uploads. */
export function itemPictureRoutes(app: ServiceApp): void {
  app.get('/SendInfo/fetch_common_regitem_images', (context) => context.json(stockPictures))

  app.get('/GetItemImagesUploaded.xml', requireSession, (context) => {
    const { couple } = context.var
    // `itemPictureAddress` gives a path, so the origin of the request is put in front to form a
    // full address.
    const { origin } = new URL(context.req.url)
    const entries = couple.itemPictures.map(
      ({ id }) => `<itemimage id="${id}" url="${origin}${itemPictureAddress(couple, id)}"/>`,
    )
    const list = `<itemimages><uploaded>${entries.join('')}</uploaded></itemimages>`
    // `no-store` makes the browser ask again each time, so a picture that was just cropped is not
    // missing from an old copy of the list.
    return context.body(list, 200, { 'Content-Type': 'text/xml', 'Cache-Control': 'no-store' })
  })

  /** The uploaded picture, which still has to be cropped. */
  app.post('/SendInfo/itemphoto', async (context) => {
    // Without usable bytes nothing is kept, and `picture` stays falsy, which leads to the error
    // below.
    const source = await bytesOf((await fieldsOf(context))['photos[]'])
    const picture = source && (await keepWaitingPicture(context.var.couple, source))
    const { origin } = new URL(context.req.url)
    // Both cases have a name and a url, so the page can read the first file in the same way. An
    // empty name marks the failure.
    const file = picture
      ? { ...picture, url: origin + picture.url }
      : { name: '', url: '', error: NO_PICTURE }
    return context.json({ data: { files: [file] } })
  })

  app.post('/users/resources/items/item-image', async (context) => {
    const fields = await fieldsOf(context)
    // The values arrive in the order of the names below, so both lists must be changed together. A
    // missing field gives NaN, not the default 0, because the mapped list has an entry for it.
    const [left = 0, top = 0, width = 0, height = 0, shownWidth = 0] = [
      'x_crop',
      'y_crop',
      'newwidth_crop',
      'newheight_crop',
      'zoom_width',
    ].map((name) => Number(fields[name]))
    const cut = { left, top, width, height }
    const picture = await cutItemPicture(context.var.couple, String(fields.temp_id_crop), cut, shownWidth)
    return context.json(picture ? { error: null, data: { id: picture.id } } : { error: NO_PICTURE })
  })
}
