import type { SiteImage, SiteImageUrls } from '@/shell/records/site'
import { drawPicture } from '../../pictures/drawPicture'
import type { Couple } from '../../records/couple'
import { changeSectionDraft } from '../../records/replies'
import { bytesOfPhoto, keepPhoto, photoOf, photoUrls } from '../../records/photos'
import { sectionOf, siteImage } from '../../records/website'
import type { ServiceApp } from '../../app'
import { asPhoto, bytesOf, keepUpload, type Cut } from '../../pictures/uploads'
import { fieldsOf, refuse } from '../answers'

type Widths = Record<Exclude<keyof SiteImageUrls, 'original'>, number>

/** Twice the displayed width of each size, but small enough for mobile connections. */
const backdropWidths: Widths = { thumbnail: 330, mobile: 800, tablet: 1400, desktop: 2200 }

const NO_PICTURE = { image: ['The image must be a picture under 5MB.'] }

/**
 * The original is stored uncropped, so that it can be cropped again. Returns `undefined` for invalid pictures and
 * crops.
 */
async function keepSiteImage(couple: Couple, source: Uint8Array, cut: Cut) {
  const urls = siteImage(crypto.randomUUID())
  const sizes = Object.entries(urls) as [keyof SiteImageUrls, string][]
  const photos = await Promise.all(
    sizes.map(([size]) => asPhoto(source, size === 'original' ? {} : { cut, width: backdropWidths[size] })),
  ).catch(() => undefined)
  if (!photos) return undefined
  sizes.forEach(([, address], index) => keepUpload(couple, address, photos[index]!))
  const { images } = couple.website
  const image: SiteImage = { id: Math.max(600, ...images.map(({ id }) => id)) + 1, urls }
  images.push(image)
  return image
}

function originalOf({ website, uploads }: Couple, imageId: unknown): Uint8Array | undefined {
  const address = website.images.find(({ id }) => id === Number(imageId))?.urls.original
  if (!address) return undefined
  return uploads.get(address) ?? Buffer.from(drawPicture(address.slice(address.lastIndexOf('/') + 1)))
}

async function keepSlide(couple: Couple, source: Uint8Array, cut?: Cut): Promise<SiteImage | undefined> {
  const photo = await keepPhoto(couple, source, cut)
  return photo && { id: photo.id, urls: photoUrls(photo) }
}

function slideOf(couple: Couple, imageId: unknown): Uint8Array | undefined {
  const photo = photoOf(couple, imageId)
  return photo && bytesOfPhoto(couple, photo)
}

function cutOf(fields: Record<string, unknown>): Cut {
  const [left, top] = [Number(fields.top_left_x), Number(fields.top_left_y)]
  return {
    left,
    top,
    width: Number(fields.bottom_right_x) - left,
    height: Number(fields.bottom_right_y) - top,
  }
}

function putOnCover(couple: Couple, { id, urls }: SiteImage, fields: Record<string, unknown>): void {
  const cover = sectionOf(couple.website, 'COVER')
  // Editors without a title field send the string "undefined".
  const hasTitle = !cover.draft_module_data?.use_slideshow && String(fields.overlay_text) !== 'undefined'
  changeSectionDraft(couple, cover, {
    module_image_id: id,
    module_image_urls: urls,
    module_image_overlay_opacity: Math.min(1, Math.max(0, Number(fields.opacity) || 0)),
    using_converted_image: 0,
    ...(hasTitle && { message: fields.overlay_text }),
  })
}

/**
 * Photos of the cover, the slides and the honeymoon. Only the cover is added to its section here; the app saves the
 * others itself.
 */
export function photoRoutes(app: ServiceApp): void {
  app.post('/users/resources/site-images', async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const isSlide = Boolean(fields.from_slideshow)
    // A new picture can have the id of the one that it replaces.
    const source = fields.image
      ? await bytesOf(fields.image)
      : (isSlide ? slideOf : originalOf)(couple, fields.image_id)
    const keep = isSlide ? keepSlide : keepSiteImage
    const image = source && (await keep(couple, source, cutOf(fields)))
    if (!image) return refuse(context, NO_PICTURE)
    if (fields.module_key === 'COVER' && !isSlide) putOnCover(couple, image, fields)
    return context.json({ data: { site_image: image } })
  })

  app.post('/users/resources/set-user-profile', async (context) => {
    const { couple } = context.var
    const source = await bytesOf((await fieldsOf(context)).image)
    const image = source && (await keepSlide(couple, source))
    if (!image) return refuse(context, NO_PICTURE)
    const uploaded_site_photo_total = couple.images.length + 1
    return context.json({ data: { id: image.id, url: image.urls, uploaded_site_photo_total } })
  })

  app.post('/users/resources/update-honeymoon-details', async (context) => {
    const { couple } = context.var
    const { destination, honeymoon_description } = await fieldsOf(context)
    // An older, longer description can be corrected.
    const longest = Math.max(5000, couple.detail.draft_description?.length ?? 0)
    if (String(honeymoon_description ?? '').length > longest) {
      return refuse(context, { honeymoon_description: ['The description may have 5000 characters at most.'] })
    }
    changeSectionDraft(couple, sectionOf(couple.website, 'HONEYMOON'), { destination, honeymoon_description })
    return context.json({ data: {} })
  })
}
